#pragma once

#include "game/devtools/player/finger_move.h"

#include <optional>

namespace game {

// What somebody who plays a level does next with his finger: as a tutorial shows it, else what the solver
// would do, or its contrary. Nothing while the board doesn't wait for him, or lies under something.
std::optional<FingerMove> nextBoardMove(bool wantsToLose);

} // namespace game
