#pragma once

#include "engine/frame/task.h"
#include "framework/fwd.h"
#include "game/social/fwd.h"

#include <optional>

namespace game {

// A social account may have played on another device already. Then there are two players, of whom the
// server makes one; where both have come some way, the player chooses. Until that is done, each start
// asks again.
struct SocialEnsureProfilesMergedRoute {
    struct Result {
        bool isReloginRequired = false; // the device plays somebody else from now on
    };
    // There always is a result, whatever becomes of the scene over which it asks.
    static Task<Result> startRoute(std::optional<SocialAuthData> social);

    // Before the login of a start, which then brings whoever was chosen.
    static LoadingTaskPtr getSocialEnsureProfileMergedLoadingTask();

    static bool isProfileMerged(const std::optional<SocialAuthData>& social);
    // Another account may come, or the same one with another player.
    static void onLogIn();
    static void onLogOut();
};

} // namespace game
