#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// The log-in to a social network. There is none yet.
struct SocialLoginRoute {
    static bool isFacebookAllowed() { return false; }
    static void logIn(GameScene& /*scene*/, CallbackSuccess callback) { callback(false); }
    static void logOut(GameScene& /*scene*/, CallbackSuccess callback) { callback(false); }
};

} // namespace game
