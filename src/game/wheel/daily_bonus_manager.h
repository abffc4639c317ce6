#pragma once

#include "framework/values/singleton.h"
#include "game/fwd.h"

#include <cstdint>

namespace game {

enum class DailyBonusMode { Simple, RewardedVideo, RewardedVideoNoFill, NotAvailable };

// There is no wheel yet.
class DailyBonusManager : public Singleton<DailyBonusManager> {
public:
    static void relogin() { removeInstance(); }
    void init() {}

    DailyBonusMode getDailyBonusMode() { return DailyBonusMode::NotAvailable; }

    std::int64_t dailyBonusTimeUsage = 0; // the last time
};

} // namespace game
