#pragma once

#include "engine/values/vector.h"
#include "game/scenes/fwd.h"
#include "match3/board/model/point.h"

#include <vector>

namespace engine {
class Widget;
}

namespace game {

class LevelScene;

// Where somebody can speak without hiding a cell: over the aims.
Vec2 placeBesideBoard(const LevelScene& scene);

// Darkens the level around these cells of its board, with the cover of a tutorial.
void prepareTutorialOverlay(Tutorial& tutorial, const LevelScene& scene,
                            const std::vector<Point>& bright);
// Leaves the button beside the board bright too, and lets only touches of the board through.
void prepareTutorialOverlayForBoosterUsage(Tutorial& tutorial, const LevelScene& scene,
                                           const std::vector<Point>& bright, const Widget* button);

} // namespace game
