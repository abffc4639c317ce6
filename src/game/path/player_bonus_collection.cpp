#include "game/path/player_bonus_collection.h"

#include "game/player/player.h"

namespace game {

void PlayerBonusCollection::convertToLocalTime(std::int64_t serverTime, std::int64_t localTime) {
    lastLose = Player::convertTime(lastLose, serverTime, localTime);
}

void PlayerBonusCollection::fromJSON(const JSONObject& json) {
    eventId = json.getInt("eventId");
    levels = json.getInt("levels");
    lives = json.getInt("lives");
    gifts = json.getInt("gifts");
    lastLose = json.getLong("lastLose");
}

JSONObject PlayerBonusCollection::toJSON() const {
    JSONObject json;
    json.set("eventId", eventId);
    json.set("levels", levels);
    json.set("lives", lives);
    json.set("gifts", gifts);
    json.set("lastLose", lastLose);
    return json;
}

} // namespace game
