#pragma once

#include "game/player/fwd.h"

namespace game {

// Every kind of change of the player's record, in the order of their numbers.
const PendingActionKinds& allPendingActions();

// A later version of the game makes changes that this one can't read. It would drop those that still wait for
// the server, and the purchases with them. So the data folder remembers the newest kind that any version knew
// that has played there, and this throws if `known` has less.
void refuseFolderOfNewerGame(const PendingActionKinds& known = allPendingActions());

} // namespace game
