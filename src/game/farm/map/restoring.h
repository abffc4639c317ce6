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
// Some things come in their own way and with their own sound: the bus drives in, the heron lands, and water
// rises. Answers whether this one does; then it is on its way.
bool startArriving(const SerObject& thing, const std::string& picture);
bool isSomethingArriving();
void cheer(WorldRenderer& map, Vec3 place);

} // namespace game
