#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// Concrete fills its cell. Every detonation next to it chips off a layer.
inline StandartLayers BetonFeature{{
    .featureName = "Beton",
    .levelInfoField = "beton",
    .layerInfo = {.blockMovement = true,
                  .blockDetonation = true,
                  .allowFruitBelow = false,
                  .allowNeigboorDetonation = true,
                  .isTopLayer = true,
                  .solverScoreCreate = -0.05F,
                  .solverScoreRemove = 0.4F},
    .drawOrder = 400,
}};

} // namespace match3
