#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// Jelly lies under pieces and goes with them.
inline StandartLayers JellyFeature{{
    .featureName = "Jelly",
    .levelInfoField = "jelly",
    .layerInfo = {.isBottomLayer = true, .solverScoreRemove = 0.5F},
    .aim = "Jelly",
    .drawOrder = 200,
}};

} // namespace match3
