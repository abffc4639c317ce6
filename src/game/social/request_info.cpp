#include "game/social/request_info.h"

#include "engine/values/enum_names.h"

namespace game {

RequestType RequestInfo::getRequestType(int number) {
    auto type = static_cast<RequestType>(number);
    return enumName(type).empty() ? RequestType::Unknown : type;
}

void RequestInfo::fromJSON(const JSONObject& json) {
    requestId = json.getText("requestId");
    senderName = json.getText("name");
    farmLevel = json.getInt("farmLevel");
    avatar = json.getInt("avatar");
    photo = json.getText("photo");
    type = getRequestType(json.getInt("type"));
    token = json.getText("token");
    fromId = json.getText("fromId");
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
