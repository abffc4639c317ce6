#pragma once

#include "game/fwd.h"

#include <cstdint>
#include <string>

namespace game {

struct PushInfoParams {
    std::int64_t interval = 0; // milliseconds from now
    int taskId = 0;
};

// Reminders that reach the player while the game is closed. There is nobody yet to send them.
struct PushNotificationsManager {
    static void scheduleNotificationsOnAppLaunch() {}
    static void scheduleFullLivesNotification(const PushInfoParams&) {}
    static void scheduleUnlimitedLivesNotification(const PushInfoParams&) {}
    static void scheduleDailyBonusNotification() {}
    static void scheduleConstructionNotification(const PushInfoParams&) {}
    static void cancelConstructionPushNotification(int /*taskId*/) {}
    static void cancelNotification(const std::string& /*pushId*/) {}
};

} // namespace game
