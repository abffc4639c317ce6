#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// Honey lies under pieces like jelly, but bees bring more of it.
inline StandartLayers HoneyFeature{{
    .featureName = "Honey",
    .levelInfoField = "honey",
    .layerInfo = {.isBottomLayer = true, .solverScoreCreate = 1.5F, .solverScoreRemove = 0.5F},
    .aim = "Honey",
    .drawOrder = 200,
}};

} // namespace match3
