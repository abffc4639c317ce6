#include "game/pushes/push_notifications.h"

#include "engine/values/process_value.h"
#include "framework/signals/signals.h"
#include "game/analytics/statistics2_devtodev.h"

#include <utility>

namespace game {

namespace {

struct PushToken {
    std::string token;
    SignalVoid signalOnTokenReceived;
};
ProcessValue<PushToken> pushToken;

} // namespace

void PushNotifications::init() {
    Statistics2_DevToDev::setPushTokenCallback(false, [](bool hasToken, const OptionalText& token) {
        if (hasToken) {
            pushToken->token = token.value();
            pushToken->signalOnTokenReceived.Invoke();
        }
    });
}

const std::string& PushNotifications::currentPushNotificationToken() { return pushToken->token; }

void PushNotifications::onPushNotificationTokenReady(CallbackVoid callback) {
    if (pushToken->token.empty()) {
        pushToken->signalOnTokenReceived.AddOnce(std::move(callback));
    } else {
        callback();
    }
}

} // namespace game
