#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Asks whether reminders may be sent, where the phone wants the player to say so. Nobody waits for his
// answer: the phone remembers it.
struct PushPermissionRoute {
    static void onLaunch();
    // Once in each run of the game.
    static void checkPushPermissions();
    // Tells him first what they are good for. Calls back when that is over.
    static void askInteractive(GameScene& scene, CallbackVoid callback);
};

} // namespace game
