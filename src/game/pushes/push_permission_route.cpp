#include "game/pushes/push_permission_route.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/process_value.h"
#include "game/scenes/messages/message_pop_ups.h"

#include <utility>

namespace game {

namespace {

ProcessValue<bool> hasChecked;

void ask() {
    Notifications& notifications = *platform().notifications;
    if (notifications.needPermission()) {
        notifications.askForPermission();
    }
}

} // namespace

void PushPermissionRoute::onLaunch() { ask(); }

void PushPermissionRoute::checkPushPermissions() {
    if (!std::exchange(*hasChecked, true)) {
        ask();
    }
}

void PushPermissionRoute::askInteractive(GameScene& scene, CallbackVoid callback) {
    NotificationPopUp::create(
        scene,
        [callback] {
            ask();
            callback();
        },
        callback);
}

} // namespace game
