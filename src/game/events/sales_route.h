#pragma once

#include "framework/core/callbacks.h"
#include "game/fwd.h"

namespace game {

// Offers a running sale. There are none yet.
struct SalesRoute {
    static void miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/, CallbackVoid callback) {
        callback();
    }
};

} // namespace game
