#pragma once

#include "framework/signals/callbacks.h"
#include "game/sales/fwd.h"
#include "game/scenes/fwd.h"

#include <memory>

namespace game {

// Shows the running sale, and lets the player buy it.
struct SalesRoute {
    // Now and then by itself, when he comes to the hub.
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
    static void startRoute(GameScene& scene, std::shared_ptr<const Sale> sale,
                           CallbackVoid callback);
};

} // namespace game
