#include "game/videos/player_multiple_rewarded.h"

#include "game/player/player.h"

namespace game {

void PlayerMultipleRewarded::convertToLocalTime(std::int64_t serverTime, std::int64_t localTime) {
    lastFinish = Player::convertTime(lastFinish, serverTime, localTime);
    startTime = Player::convertTime(startTime, serverTime, localTime);
}

void PlayerMultipleRewarded::fromJSON(const JSONObject& json) {
    count = json.getInt("count");
    lastFinish = json.getLong("lastFinish");
    startTime = json.getLong("startTime");
}

JSONObject PlayerMultipleRewarded::toJSON() const {
    JSONObject json;
    json.set("count", count);
    json.set("lastFinish", lastFinish);
    json.set("startTime", startTime);
    return json;
}

} // namespace game
