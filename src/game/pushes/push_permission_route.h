#pragma once

#include "game/fwd.h"

namespace game {

// Asks whether reminders may be sent. There are none yet.
struct PushPermissionRoute {
    static void onLaunch() {}
};

} // namespace game
