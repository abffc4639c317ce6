#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Asks whether the player likes the game; nowadays the store does.
struct LikeMiniRoute {
    // The game's page at the social network, where players help each other.
    static void openGameGroup();
    static void miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/, CallbackVoid callback) {
        callback();
    }
};

} // namespace game
