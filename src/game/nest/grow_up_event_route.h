#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Somebody hatches in the nest, and the story tells of it.
struct GrowUpEventRoute {
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
};

} // namespace game
