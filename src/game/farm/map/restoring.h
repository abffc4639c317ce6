#pragma once

#include "engine/values/vector.h"
#include "game/farm/fwd.h"

#include <string>

namespace game {

// What a star has bought changes one thing after another, each in a puff of dust, and whoever stands by is
// glad of it.

// Answers in how many seconds it is this thing's turn.
float waitForTurn(const SerObject& thing);
// So long until all have changed.
float longestWait();
// Water rises over some seconds, through the pictures that lie between: map/mere_fills_1 and so on. Answers
// whether there are any.
bool startFilling(const SerObject& thing, const std::string& picture);
void cheer(WorldRenderer& map, Vec3 place);

} // namespace game
