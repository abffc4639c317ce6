#pragma once

#include "game/fwd.h"

namespace engine {
class Object;
}

namespace game {

// Lets vines grow around three corners of a board's frame. The object's origin is that of the board.
void growVines(const Table& table, int cellSize, Object& ground);

} // namespace game
