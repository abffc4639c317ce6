#pragma once

#include "framework/core/callbacks.h"
#include "game/fwd.h"

namespace game {

// Proposes to invite friends, which isn't possible yet.
struct InviteFriends {
    static void miniRouteInvite(GameScene& /*scene*/, MiniRouteParams& /*args*/,
                                CallbackVoid callback) {
        callback();
    }
};

} // namespace game
