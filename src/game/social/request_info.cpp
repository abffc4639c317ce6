#include "game/social/request_info.h"

#include "engine/values/enum_names.h"

namespace game {

RequestType RequestInfo::getRequestType(int number) {
    auto type = static_cast<RequestType>(number);
    return enumName(type).empty() ? RequestType::Unknown : type;
}

void RequestInfo::fromJSON(const JSONObject& json) {
    requestId = json.getString("requestId").value_or("");
    senderName = json.getString("name").value_or("");
    farmLevel = json.getInt("farmLevel");
    avatar = json.getInt("avatar");
    photo = json.getString("photo").value_or("");
    type = getRequestType(json.getInt("type"));
    token = json.getString("token").value_or("");
    fromId = json.getString("fromId").value_or("");
}

JSONObject RequestInfo::toJSON() const {
    JSONObject json;
    json.set("requestId", requestId);
    json.set("name", senderName);
    json.set("farmLevel", farmLevel);
    json.set("avatar", avatar);
    json.set("photo", photo);
    json.set("type", static_cast<int>(type));
    json.set("token", token);
    json.set("fromId", fromId);
    return json;
}

} // namespace game
