#pragma once

#include "game/player/fwd.h"

namespace game {

// Every kind of change of the player's record, in the order of their numbers.
const PendingActionKinds& allPendingActions();

} // namespace game
