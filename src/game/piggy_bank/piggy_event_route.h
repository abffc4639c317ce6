#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Tells of the piggy bank. There is none yet.
struct PiggyEventRoute {
    static void miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/, CallbackVoid callback) {
        callback();
    }
};

} // namespace game
