#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// A grate holds its piece in place, which can still be matched: that opens the grate, and the piece
// stays.
inline StandartLayers GrateFeature{{
    .featureName = "Grate",
    .levelInfoField = "grate",
    .layerInfo = {.blockMovement = true, .isTopLayer = true, .solverScoreRemove = 1.4F},
    .drawOrder = 400,
}};

} // namespace match3
