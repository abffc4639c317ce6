#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// Shells fill their cell and are collected by detonations next to them.
inline StandartLayers ShellFeature{{
    .featureName = "Shell",
    .levelInfoField = "shell",
    .layerInfo = {.blockMovement = true,
                  .blockDetonation = true,
                  .allowFruitBelow = false,
                  .allowNeigboorDetonation = true,
                  .isTopLayer = true,
                  .solverScoreRemove = 1.2F},
    .aim = "Shell",
    .drawOrder = 400,
}};

} // namespace match3
