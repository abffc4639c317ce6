#include "game/pushes/push_notifications.h"

#include "engine/values/process_value.h"
#include "framework/signals/signals.h"
#include "game/analytics/statistics2_devtodev.h"

#include <utility>

namespace game {

namespace {

struct State {
    std::string token;
    SignalVoid signalOnTokenReceived;
};
ProcessValue<State> state;

} // namespace

void PushNotifications::init() {
    Statistics2_DevToDev::setPushTokenCallback(false, [](bool hasToken, const OptionalText& token) {
        if (hasToken) {
            state->token = token.value();
            state->signalOnTokenReceived.Invoke();
        }
    });
}

const std::string& PushNotifications::currentPushNotificationToken() { return state->token; }

void PushNotifications::onPushNotificationTokenReady(CallbackVoid callback) {
    if (state->token.empty()) {
        state->signalOnTokenReceived.AddOnce(std::move(callback));
    } else {
        callback();
    }
}

} // namespace game
