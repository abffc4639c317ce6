#pragma once

#include "game/player/player_short.h"

#include <vector>

namespace backend {

// Whom a player meets who has no friends yet. Nobody plays them: each farm stands still on a day of the
// story, so that a beginner sees what he can look forward to.
const std::vector<game::PlayerShort>& neighbours();

} // namespace backend
