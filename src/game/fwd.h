#pragma once

#include "engine/fwd.h"
#include "framework/fwd.h"
#include "match3/fwd.h"

// The game speaks the words of match-3, the framework and the engine without naming them each time.
// Each room has an `fwd.h` of its own, with its names for headers that only mention them.
namespace game {
using namespace match3;
} // namespace game
