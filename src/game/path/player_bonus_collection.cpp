/*
 * Names the fields of the path's record for JSON and converts lastLose, its only moment in time,
 * between the server's clock and the device's.
 */
#include "game/path/player_bonus_collection.h"

#include "game/player/player.h"

namespace game {

void PlayerBonusCollection::convertToLocalTime(std::int64_t serverTime, std::int64_t localTime) {
    lastLose = Player::convertTime(lastLose, serverTime, localTime);
}

void PlayerBonusCollection::describe(JsonFields& fields) {
    fields("eventId", eventId);
    fields("levels", levels);
    fields("lives", lives);
    fields("gifts", gifts);
    fields("lastLose", lastLose);
}

} // namespace game
