#pragma once

#include "framework/devtools/game_test_widget.h"
#include "game/fwd.h"

namespace game {

// The game's own tools on the test panel, in their order.
GameTestWidgets gameTestWidgets();

} // namespace game
