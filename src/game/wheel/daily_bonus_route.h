#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Opens the wheel of the day. There is none yet.
struct DailyBonusRoute {
    static void miniRouteAutoOpenPopUp(GameScene& /*scene*/, MiniRouteParams& /*args*/,
                                       CallbackVoid callback) {
        callback();
    }
    static void startRoute(GameScene& /*hub*/, CallbackVoid callback) { callback(); }
};

} // namespace game
