#pragma once

#include "match3/fwd.h"

// The game around the board: everything in the folders that use match3.
namespace game {
using namespace match3;
} // namespace game
