#pragma once

#include "framework/core/callbacks.h"
#include "game/fwd.h"

namespace game {

// Starts the event with bonus levels, which doesn't run yet.
struct BonusEventStartRoute {
    static void miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/, CallbackVoid callback) {
        callback();
    }
};

} // namespace game
