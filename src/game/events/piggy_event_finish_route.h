#pragma once

#include "framework/core/callbacks.h"
#include "game/fwd.h"

namespace game {

// Offers to open a full piggy bank. There is none yet.
struct PiggyEventFinishRoute {
    static void miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/, CallbackVoid callback) {
        callback();
    }
};

} // namespace game
