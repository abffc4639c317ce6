#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Opens the wheel, again and again while there are spins to be had.
struct DailyBonusRoute {
    // As a step of the hub's launch routes: by itself once a day.
    static void miniRouteAutoOpenPopUp(GameScene& scene, MiniRouteParams& args,
                                       CallbackVoid callback);
    static void startRoute(GameScene& hub, CallbackVoid callback);
};

} // namespace game
