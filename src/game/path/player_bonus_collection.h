#pragma once

#include "framework/json/json_fields.h"
#include "game/fwd.h"

#include <cstdint>

namespace game {

// How far the player is on a path of prizes.
struct PlayerBonusCollection : DescribedRecord {
    static constexpr int LEVELS = 8;
    static constexpr int LIVES = 3; // at first, and after each refill

    int eventId = 0; // 0 when the player never started one
    int levels = 0;  // passed
    int lives = 0;
    int gifts = 0; // the last one opened
    std::int64_t lastLose = 0;

    void convertToLocalTime(std::int64_t serverTime, std::int64_t localTime);

private:
    void describe(JsonFields& fields) override;
};

} // namespace game
