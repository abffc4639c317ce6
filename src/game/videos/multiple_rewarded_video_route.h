#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Offers a series of videos. There are none yet.
struct MultipleRewardedVideoRoute {
    static void miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/, CallbackVoid callback) {
        callback();
    }
};

} // namespace game
