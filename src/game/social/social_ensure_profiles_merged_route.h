#pragma once

#include "framework/fwd.h"
#include "game/social/fwd.h"

#include <optional>

namespace game {

// A social account may have played on another device already. Then there are two players, of whom the
// server makes one before the account logs in here.
struct SocialEnsureProfilesMergedRoute {
    // Does nothing for an account that has been here before.
    static LoadingTaskPtr getSocialEnsureProfileMergedLoadingTask();
    static bool isProfileMerged(const std::optional<SocialAuthData>& social);

    // The server has accepted a login with this account.
    static void onSuccessAuth(const std::optional<SocialAuthData>& social);
};

} // namespace game
