#include "engine/values/log.h"
#include "game/player/api.h"
#include "game/player/game_config.h"
#include "game/player/player.h"
#include "game/player/shortened.h"
#include "game/pushes/push_notification.h"
#include "game/pushes/push_notifications.h"

namespace game {

void Api::scheduleNotification(const PushNotification& push, CallbackSuccess callback) {
    scheduleNotifications({push}, std::move(callback));
}

void Api::scheduleNotifications(const std::vector<PushNotification>& pushes,
                                CallbackSuccess callback) {
    std::string device = PushNotifications::currentPushNotificationToken();
    JSONObject body;
    body.set("tokens", JSONArray::toArray(std::vector{"gp::" + device}));
    body.set("pushes", pushes);
    askPushServer("scheduleNotifications", "/planPush/", body, "push notification schedule failed",
                  std::move(callback));
}

void Api::cancelNotification(const std::string& pushTypeId, CallbackSuccess callback) {
    JSONObject body;
    body.set("pushTypeId", pushTypeId);
    askPushServer("cancelNotification", "/cancelPush/", body, "push cancel failed",
                  std::move(callback));
}

void Api::askPushServer(const std::string& what, const std::string& url, JSONObject body,
                        const std::string& failure, CallbackSuccess callback) {
    std::string device = PushNotifications::currentPushNotificationToken();
    logInfo("[PushNotifications] " + what + " with token: " + shortened(device));
    if (device.empty() || token_.empty()) {
        callback(false);
        return;
    }
    body.set("validationToken", token_);
    body.set("playerId", currentPlayer_->playerId);
    apiRequest(BACKGROUND_ACTION_TIMEOUT, url, body,
               [failure](bool success, const JSONType&, ApiRequestStatus) {
                   if (!success) {
                       logWarning("[Push] " + failure);
                   }
               },
               {.extractData = false, .overrideApiUrl = GameConfig::NotificationApiUrl()});
    callback(true);
}

} // namespace game
