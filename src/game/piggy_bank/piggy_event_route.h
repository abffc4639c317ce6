#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Begins with a new piggy bank, and now and then shows the player how full his own is.
struct PiggyEventRoute {
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
    static void startRoute(GameScene& scene, CallbackVoid callback);
};

} // namespace game
