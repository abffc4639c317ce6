#pragma once

#include "game/scenes/fwd.h"

#include <string_view>

bool hasExample(std::string_view layout);
// Opens the pop-up or scene of that layout with something in it. Answers false for those that show enough by
// themselves.
bool openExample(std::string_view layout, game::GameScene& scene);
