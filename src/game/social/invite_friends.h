#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Proposes now and then, after a won level, to invite friends.
struct InviteFriends {
    static void miniRouteInvite(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
    static bool isTimeToShow(const MiniRouteParams& args);
    static void startRoute(GameScene& scene, CallbackVoid callback);
};

} // namespace game
