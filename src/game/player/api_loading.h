#pragma once

#include "framework/signals/callbacks.h"
#include "game/social/fwd.h"

#include <optional>
#include <vector>

namespace game {

// The step of the start-up that leads to a player, one way or another.
struct ApiLoading {
    // Logs in, or else starts offline. Without a connection no login is tried.
    static void performApiAuth(const std::optional<SocialAuthData>& social, CallbackVoid callback);

    // Who is logging in: the social account, if there is one, and this device.
    static std::vector<SocialAuthData> getAuthData(const std::optional<SocialAuthData>& social);
    static SocialAuthData getDeviceInfo();
};

} // namespace game
