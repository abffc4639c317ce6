#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Proposes to invite friends, which isn't possible yet.
struct InviteFriends {
    static void miniRouteInvite(GameScene& /*scene*/, MiniRouteParams& /*args*/,
                                CallbackVoid callback) {
        callback();
    }
};

} // namespace game
