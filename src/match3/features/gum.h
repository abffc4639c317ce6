#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// Gum sticks to a piece, which can be neither moved nor matched until it is off.
inline StandartLayers GumFeature{{
    .featureName = "Gum",
    .levelInfoField = "gum",
    .layerInfo = {.blockMovement = true,
                  .blockDetonation = true,
                  .allowNeigboorDetonation = true,
                  .isTopLayer = true,
                  .solverScoreRemove = 0.4F},
    .drawOrder = 400,
}};

} // namespace match3
