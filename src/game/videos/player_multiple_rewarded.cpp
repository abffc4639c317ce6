#include "game/videos/player_multiple_rewarded.h"

#include "game/player/player.h"

namespace game {

void PlayerMultipleRewarded::convertToLocalTime(std::int64_t serverTime, std::int64_t localTime) {
    lastFinish = Player::convertTime(lastFinish, serverTime, localTime);
    startTime = Player::convertTime(startTime, serverTime, localTime);
}

void PlayerMultipleRewarded::describe(JsonFields& fields) {
    fields("count", count);
    fields("lastFinish", lastFinish);
    fields("startTime", startTime);
}

} // namespace game
