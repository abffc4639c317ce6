#include "game/pushes/push_notifications_manager.h"

#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/native/vantor_native.h"
#include "framework/texts/translation.h"
#include "framework/time/time_utils.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/player/shortened.h"
#include "game/pushes/push_notifications.h"

#include <string>
#include <utility>
#include <vector>

namespace game {

namespace {

struct Pending {
    std::vector<PushNotification> notifications;
    bool isTokenAwaited = false;
};
ProcessValue<Pending> pending;

void logStep(const std::string& step) { logInfo("[PushNotifications] " + step); }

NotificationContent contentOf(const VariantInfo& variant, const Translation::Values& names) {
    NotificationContent content;
    content.varId = variant.variantId;
    if (!variant.title.empty()) {
        content.title = Translation::_(variant.title, names);
    }
    content.text = Translation::_(variant.text, names);
    return content;
}

std::vector<NotificationContent> getNotificationContent(const PushInfo& info) {
    const Player& player = Api::Instance().currentPlayer();
    std::string name = player.dialogName();
    std::vector<NotificationContent> contents;
    if (!name.empty()) {
        std::string dog = player.petName.empty() ? Translation::_("dog") : player.petName;
        for (const VariantInfo& variant : info.namedVariants) {
            contents.push_back(contentOf(variant, {{"name", name}, {"dog", dog}}));
        }
    }
    for (const VariantInfo& variant : info.unnamedVariants) {
        contents.push_back(contentOf(variant, {}));
    }
    return contents;
}

void sendAll() {
    const std::string& token = PushNotifications::currentPushNotificationToken();
    logStep("sendAll pushToken=" + shortened(token));
    if (token.empty()) {
        if (!std::exchange(pending->isTokenAwaited, true)) {
            PushNotifications::onPushNotificationTokenReady(sendAll);
        }
        return;
    }
    std::vector<PushNotification> sent = std::exchange(pending->notifications, {});
    logStep("start Schedule Push Notifications count=" + std::to_string(sent.size()));
    Api::Instance().scheduleNotifications(sent, [](bool isSent) {
        logStep(std::string("Schedule Push Notifications callback success=") +
                (isSent ? "True" : "False"));
    });
}

void plan(const PushInfo& info, const PushInfoParams& when) {
    PushNotification notification;
    notification.pushTypeId = info.pushId;
    notification.platforms = {"gp", "ios", "fb"};
    notification.contents = getNotificationContent(info);
    notification.nextPushUTC = TimeUtilsMS::Now() + when.interval;
    notification.timezone = VantorNative::getTimezoneOffset();
    notification.nightMode = info.nightMode;
    notification.repeat = when.repeatTimes;
    notification.repeatInterval = when.pushInterval;
    notification.repeatDiff = when.repeatDiff;

    std::erase_if(pending->notifications, [&](const PushNotification& older) {
        return older.pushTypeId == notification.pushTypeId;
    });
    pending->notifications.push_back(std::move(notification));
}

void planNow(std::string_view pushId) {
    const PushInfo& info = NotificationsInfoHolder::get(pushId);
    plan(info, info.pushInfoParams);
    sendAll();
}

void planNow(std::string_view pushId, const PushInfoParams& when) {
    plan(NotificationsInfoHolder::get(pushId), when);
    sendAll();
}

const char* constructionTaskIdToPushId(int taskId) {
    switch (taskId) {
    case 14:
        return "building1";
    case 19:
        return "building2";
    case 31:
        return "building3";
    case 37:
        return "building4";
    default:
        return "buildingX";
    }
}

} // namespace

void PushNotificationsManager::scheduleNotificationsOnAppLaunch() {
    logStep("scheduleNotificationsOnAppLaunch");
    for (const char* pushId : {"day1", "day4", "day10", "day30", "day0"}) {
        const PushInfo& info = NotificationsInfoHolder::get(pushId);
        plan(info, info.pushInfoParams);
    }
    sendAll();
}

void PushNotificationsManager::scheduleConstructionNotification(const PushInfoParams& params) {
    logStep("scheduleConstructionNotification");
    planNow(constructionTaskIdToPushId(params.taskId), params);
}

void PushNotificationsManager::scheduleFullLivesNotification(const PushInfoParams& params) {
    logStep("scheduleFullLivesNotification");
    planNow("lives", params);
}

void PushNotificationsManager::scheduleUnlimitedLivesNotification(const PushInfoParams& params) {
    logStep("scheduleUnlimitedLivesNotification");
    planNow("unlimLives", params);
}

void PushNotificationsManager::scheduleDailyBonusNotification() {
    logStep("scheduleDailyBonusNotification");
    planNow("dailyBonus");
}

void PushNotificationsManager::scheduleCoinsPopUpRewardedNotification() {
    logStep("scheduleCoinsPopUpRewardedNotification");
    planNow("coinsPopUpRewarded");
}

void PushNotificationsManager::cancelNotification(const std::string& pushId) {
    Api::Instance().cancelNotification(pushId, [](bool) {});
}

void PushNotificationsManager::cancelConstructionPushNotification(int taskId) {
    cancelNotification(constructionTaskIdToPushId(taskId));
}

} // namespace game
