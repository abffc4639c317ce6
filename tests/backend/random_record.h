#pragma once

#include "backend/random_lot.h"
#include "game/player/player.h"

#include <cstdint>

namespace backend {

// Makes somebody of a new player who has played for a while: with so many levels and tasks, a farm at work,
// events that run and perhaps end soon, and more or less of everything.
void liveSomehow(game::Player& player, std::int64_t now, Lot& lot);

} // namespace backend
