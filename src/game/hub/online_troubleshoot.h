#pragma once

#include "framework/signals/callbacks.h"
#include "game/fwd.h"

namespace game {

// A way back online, for screens that can't do their work without the server.
struct OnlineTroubleshoot {
    // Answers true when nothing is in the way any more. A player who has never been online isn't
    // logged in from here: that needs the whole start-up.
    static void tryFixOnlineIssue(CallbackSuccess callback);
};

} // namespace game
