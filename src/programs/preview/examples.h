#pragma once

#include "game/scenes/fwd.h"

#include <string_view>

// Opens the pop-up of that layout with something in it. Answers false for those that show enough by
// themselves.
bool openExample(std::string_view layout, game::GameScene& scene);
