#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

class ChooseLevelScene;

// Somebody hatches in the nest, and the story tells of it.
struct GrowUpEventRoute {
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
    // The nest on the farm, and who looks over the play button: there until the event ends.
    static void refreshHub(ChooseLevelScene& hub);
};

} // namespace game
