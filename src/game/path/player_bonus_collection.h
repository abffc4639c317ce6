#pragma once

#include "framework/json/json_object.h"
#include "game/fwd.h"

#include <cstdint>

namespace game {

// How far the player is on a path of prizes.
struct PlayerBonusCollection : JSONSupport {
    static constexpr int LEVELS = 8;
    static constexpr int LIVES = 3; // at first, and after each refill

    int eventId = 0; // 0 when the player never started one
    int levels = 0;  // passed
    int lives = 0;
    int gifts = 0; // the last one opened
    std::int64_t lastLose = 0;

    void convertToLocalTime(std::int64_t serverTime, std::int64_t localTime);

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

} // namespace game
