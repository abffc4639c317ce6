#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Opens a piggy bank that was paid for.
struct PiggyEventFinishRoute {
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
    static void startRoute(GameScene& scene, CallbackVoid callback);
};

} // namespace game
