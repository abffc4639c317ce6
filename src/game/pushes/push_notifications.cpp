#include "game/pushes/push_notifications.h"

#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/signals/signals.h"
#include "game/analytics/statistics2_devtodev.h"
#include "game/player/shortened.h"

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
        logInfo(std::string("DevToDev push token: ") + (hasToken ? "True/" : "False/") +
                shortened(token.value_or("")));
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
