#pragma once

#include "match3/features/base/auto_create_fruits.h"

namespace match3 {

// A piece without colour that is only in the way. Any detonation next to it removes it.
inline AutoCreateFruitsFeature SpiralFeature{{
    .featureName = "Spiral",
    .levelInfoField = "spiral",
    .fruit = {.detonateAsNeigboor = true},
}};

} // namespace match3
