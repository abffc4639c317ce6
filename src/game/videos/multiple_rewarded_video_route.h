#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Leads through the series of videos: watched, unpacked, and on to the next.
struct MultipleRewardedVideoRoute {
    // Every other day by itself, when there is a video to watch.
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
    static void startRoute(GameScene& hub, CallbackVoid callback);
};

} // namespace game
