#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// Rock fills its cell, and only a hit on the cell itself, by a special piece, wears it down.
inline StandartLayers RockFeature{{
    .featureName = "Rock",
    .levelInfoField = "rock",
    .layerInfo = {.blockMovement = true,
                  .blockDetonation = true,
                  .allowFruitBelow = false,
                  .isTopLayer = true,
                  .solverScoreCreate = -0.1F,
                  .solverScoreRemove = 1.5F},
    .drawOrder = 400,
}};

} // namespace match3
