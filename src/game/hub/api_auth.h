#pragma once

#include "framework/signals/callbacks.h"
#include "game/social/fwd.h"
#include "game/social/social_auth_data.h"

#include <optional>

namespace game {

// Leads through the loading screen to a player, and then to a scene: at the start of the game, and
// again whenever somebody else is to be logged in.
struct ApiAuth {
    // `finalTask` opens the scene that follows.
    static void startAuth(LoadingTaskPtr finalTask, CallbackVoid callback);
    // Forgets the player and all that was kept for him, and begins anew.
    static void reAuthenticateWithSameData(LoadingTaskPtr finalTask, CallbackVoid callback);

    // Whether there is a social network to log in to.
    static bool isSocialSupported();
    // The login there, when there is one. It outlasts new logins.
    static const std::optional<SocialAuthData>& fbData();
    static void makeSocialLoggenIn(SocialAuthData data);
    static void makeSocialLoggedOut();
};

} // namespace game
