#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Shows an advertisement on the way to the hub, if it is time for one, but never to who has just started
// the game.
struct InterstitialMiniRoute {
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
};

} // namespace game
