#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Explains reminders before the system asks. There are none yet.
struct PushMiniRoute {
    static void miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/, CallbackVoid callback) {
        callback();
    }
};

} // namespace game
