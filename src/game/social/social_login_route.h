#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Connects the player with his account at the social network, and parts them again.
struct SocialLoginRoute {
    // False where there is no network; then nothing leads here.
    static bool isFacebookAllowed();

    // Answers whether he is logged in. If his account has another player, with whom he goes on, there is
    // no answer: the game begins anew.
    static void logIn(GameScene& scene, CallbackSuccess callback);
    // The player stays who he is.
    static void logOut(GameScene& scene, CallbackSuccess callback);
};

} // namespace game
