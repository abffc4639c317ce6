#pragma once

#include "framework/core/callbacks.h"
#include "game/fwd.h"

namespace game {

// Starts the event with the growing plant, which doesn't run yet.
struct GrowUpEventRoute {
    static void miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/, CallbackVoid callback) {
        callback();
    }
};

} // namespace game
