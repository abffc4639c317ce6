#pragma once

#include "match3/features/base/auto_create_fruits.h"

namespace match3 {

// Things to collect: pieces without colour that any detonation next to them frees.
inline AutoCreateFruitsFeature Collect1Feature{{
    .featureName = "Collect1",
    .levelInfoField = "collect1",
    .fruit = {.aim = "Collect1", .detonateAsNeigboor = true},
}};

inline AutoCreateFruitsFeature Collect2Feature{{
    .featureName = "Collect2",
    .levelInfoField = "collect2",
    .fruit = {.aim = "Collect2", .detonateAsNeigboor = true},
}};

} // namespace match3
