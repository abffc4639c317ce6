#pragma once

#include "framework/core/callbacks.h"
#include "game/fwd.h"

namespace game {

// Explains reminders before the system asks. There are none yet.
struct PushMiniRoute {
    static void miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/, CallbackVoid callback) {
        callback();
    }
};

} // namespace game
