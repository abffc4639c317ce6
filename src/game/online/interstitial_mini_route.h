#pragma once

#include "framework/core/callbacks.h"
#include "game/fwd.h"

namespace game {

// Shows an advertisement on the way to the hub. There are none yet.
struct InterstitialMiniRoute {
    static void miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/, CallbackVoid callback) {
        callback();
    }
};

} // namespace game
