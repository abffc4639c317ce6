#pragma once

#include "match3/features/base/auto_create_fruits.h"

namespace match3 {

// A piece that, when a detonation opens it, turns out to be an obstacle or a special piece.
extern AutoCreateFruitsFeature MysteryCellFeature;

} // namespace match3
