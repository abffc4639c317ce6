#include "game/pushes/push_notification.h"

#include "engine/values/enum_names.h"

namespace game {

JSONObject NotificationContent::toJSON() const {
    JSONObject json;
    json.set("variantId", varId);
    json.set("title", title);
    json.set("text", text);
    json.set("data", varId);
    return json;
}

JSONObject PushNotification::toJSON() const {
    JSONObject json;
    json.set("pushTypeId", pushTypeId);
    json.set("platforms", JSONArray::toArray(platforms));
    json.set("contents", contents);
    json.set("nextPushUTC", nextPushUTC);
    json.set("timezone", timezone);
    json.set("nightMode", enumName(nightMode));
    json.set("repeat", repeat);
    json.set("repeatInterval", repeatInterval);
    json.set("repeatDiff", repeatDiff);
    return json;
}

} // namespace game
