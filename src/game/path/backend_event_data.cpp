#include "game/path/backend_event_data.h"

#include "game/player/player.h"

namespace game {

void BackendEventData::convertToLocalTime(std::int64_t serverTime, std::int64_t localTime) {
    if (!isLocalTime) {
        isLocalTime = true;
        startDate = Player::convertTime(startDate, serverTime, localTime);
    }
}

void BackendEventData::fromJSON(const JSONObject& json) {
    id = json.getInt("id");
    type = json.getText("type");
    startDate = json.getLong("startDate");
    duration = json.getLong("duration");
    data = json.hasKey("data") ? json.getObject("data") : JSONObject();
    isLocalTime = json.getBool("localTime");
}

JSONObject BackendEventData::toJSON() const {
    JSONObject json;
    json.set("id", id);
    json.set("type", type);
    json.set("startDate", startDate);
    json.set("duration", duration);
    if (data) {
        json.set("data", *data);
    }
    json.set("localTime", isLocalTime);
    return json;
}

} // namespace game
