#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// Covers the cells of a big item. A hit that takes it away goes on to the item.
inline StandartLayers FindUnderBigCoverLayerFeature{{
    .featureName = "FindUnderBigCover",
    .levelInfoField = "findUnderBigCover",
    .layerInfo = {.isBottomLayer = true, .solverScoreRemove = 1, .shouldPropagateDetonation = true},
    .drawOrder = 250,
    .showNewImmediate = true,
}};

// An item hidden under several cells. It is collected whole, by a hit on any of them, when all are
// uncovered. Its layers only choose its looks.
extern StandartLayers FindUnderBigFeature;

} // namespace match3
