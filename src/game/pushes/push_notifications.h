#pragma once

#include <string>

namespace game {

struct PushNotifications {
    // By which the push server reaches this phone. Empty while there is none, as on a computer.
    static std::string currentPushNotificationToken() { return {}; }
};

} // namespace game
