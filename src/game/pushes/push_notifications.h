#pragma once

#include "framework/signals/callbacks.h"
#include "game/fwd.h"

#include <string>

namespace game {

// The token by which the push server reaches this phone. A computer never gets one.
struct PushNotifications {
    // Asks the analytics' plug-in, which registers the phone.
    static void init();
    // Empty until it has answered.
    static const std::string& currentPushNotificationToken();
    // At once, or when the token comes; never without one.
    static void onPushNotificationTokenReady(CallbackVoid callback);
};

} // namespace game
