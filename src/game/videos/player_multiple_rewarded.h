#pragma once

#include "framework/json/json_fields.h"
#include "game/fwd.h"

#include <cstdint>

namespace game {

// How far the player is in a series of rewarded videos.
struct PlayerMultipleRewarded : DescribedRecord {
    static constexpr int MaxVideoCount = 5;

    int count = 0; // videos watched
    std::int64_t lastFinish = 0;
    std::int64_t startTime = 0;

    void convertToLocalTime(std::int64_t serverTime, std::int64_t localTime);

private:
    void describe(JsonFields& fields) override;
};

} // namespace game
