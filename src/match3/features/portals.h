#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// The marks of a portal's two ends. That pieces pass from one to the other is the board's own
// doing.
inline StandartLayers PortalInFeature{{
    .featureName = "PortalIn",
    .levelInfoField = "portalIn",
    .layerInfo = {.isBottomLayer = true},
    .noDetonation = true,
    .drawOrder = 201,
    .rotateWithTable = true,
    .moveLayerRelative = {0, -0.2F},
}};

inline StandartLayers PortalOutFeature{{
    .featureName = "PortalOut",
    .levelInfoField = "portalOut",
    .layerInfo = {.isBottomLayer = true},
    .noDetonation = true,
    .drawOrder = 201,
    .rotateWithTable = true,
    .moveLayerRelative = {0, 0.2F},
}};

} // namespace match3
