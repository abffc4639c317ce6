#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

#include <string>

namespace game {

// Asks whether the player likes the game; nowadays the store does, so the launch has no such step left.
struct LikeMiniRoute {
    // The game's page at the social network, where players help each other.
    static void openGameGroup();
    static void openGroup(const std::string& id);

    static void miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/, CallbackVoid callback) {
        callback();
    }
    static void startLikeRoute(GameScene& scene, CallbackVoid callback);
};

} // namespace game
