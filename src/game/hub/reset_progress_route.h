#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Lets the player begin anew. After a reset the game starts as for a new player, and the callback never
// runs; otherwise it does, once.
struct ResetProgressRoute {
    static void startResetProgressRoute(GameScene& scene, CallbackVoid callback);
};

} // namespace game
