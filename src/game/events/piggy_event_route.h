#pragma once

#include "framework/core/callbacks.h"
#include "game/fwd.h"

namespace game {

// Tells of the piggy bank. There is none yet.
struct PiggyEventRoute {
    static void miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/, CallbackVoid callback) {
        callback();
    }
};

} // namespace game
