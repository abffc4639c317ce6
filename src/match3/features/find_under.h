#pragma once

#include "match3/features/base/collected_fruits.h"
#include "match3/features/base/standart_layers.h"

namespace match3 {

// Covers a cell and the item that may be hidden in it.
inline StandartLayers FindUnderLayerFeature{{
    .featureName = "FindUnderLayer",
    .levelInfoField = "findUnderLayer",
    .layerInfo = {.blockMovement = true,
                  .blockDetonation = true,
                  .allowNeigboorDetonation = true,
                  .isTopLayer = true,
                  .solverScoreRemove = 1},
    .drawOrder = 400,
    .showNewImmediate = true,
}};

// The hidden item. It is collected as soon as nothing covers it.
extern CollectedFruitsFeature FindUnderFeature;

} // namespace match3
