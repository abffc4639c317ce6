#pragma once

#include "engine/frame/task.h"
#include "game/social/fwd.h"

#include <optional>

namespace game {

// The player's login at the social network. The network's library keeps it from start to start.
struct SocialAuthenticate {
    // Starts the library. False where there is none, or the build has no key for it.
    static Task<bool> initSDK();
    static std::optional<SocialAuthData> isLoggedIn();
};

} // namespace game
