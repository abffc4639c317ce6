#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// A path of prizes begins: somebody on the farm brings the news, and the player may set out at once.
struct BonusEventStartRoute {
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
};

} // namespace game
