#pragma once

#include "game/pushes/notifications_info_holder.h"

#include <string>

namespace game {

// Reminders that reach the player while the game is closed. The push server sends them to his phone when
// their time comes; what isn't true any more is cancelled there.
//
// As long as the phone's push token isn't known they wait here, one of each kind. A computer never has
// one.
struct PushNotificationsManager {
    static void scheduleNotificationsOnAppLaunch();
    static void scheduleConstructionNotification(const PushInfoParams& params);
    static void scheduleFullLivesNotification(const PushInfoParams& params);
    static void scheduleUnlimitedLivesNotification(const PushInfoParams& params);
    static void scheduleDailyBonusNotification();
    static void scheduleCoinsPopUpRewardedNotification();

    // At the server. One that still waits here is sent all the same.
    static void cancelNotification(const std::string& pushId);
    static void cancelConstructionPushNotification(int taskId);
};

} // namespace game
