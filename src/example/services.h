#pragma once

#include "bootstrap/host/game_api.h"

namespace example {

// What the game has besides its own rules: the server's time and settings, tests, the player's counters
// and videos.
bootstrap::LoadingTaskV2Ptr loadServices(const bootstrap::SkelderGameApiPtr& api);

} // namespace example
