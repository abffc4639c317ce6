#pragma once

#include "game/fwd.h"
#include "match3/board/model/point.h"

#include <vector>

namespace game {

class LevelScene;

// Darkens the level around these cells of its board, with the cover of a tutorial. A button beside the
// board may stay bright too.
void coverTable(Tutorial& tutorial, const LevelScene& scene, const std::vector<Point>& bright);

} // namespace game
