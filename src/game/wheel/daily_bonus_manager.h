#pragma once

#include "framework/values/singleton.h"
#include "game/shops/fwd.h"

#include <cstdint>
#include <optional>

namespace game {

enum class DailyBonusMode { Simple, RewardedVideo, RewardedVideoNoFill, NotAvailable };

// The prize wheel: a free spin each day, which the server grants, and after it further ones for videos.
class DailyBonusManager : public Singleton<DailyBonusManager> {
public:
    static constexpr float JackPotProbability = 1 / 24.f;

    static void relogin() { removeInstance(); }

    // What kind of spin there is now.
    DailyBonusMode getDailyBonusMode() const;
    static bool isDailyBonusLevelReached();
    // Once a day, while the free spin waits.
    bool canAutoOpenDailyBonusPopUp() const;

    // Draws the next spin's prize, by its place on the wheel.
    int getDailyBonusSector() const;
    static std::optional<BonusGift> getSectorGift(int sector);
    // Gives it to the player, who has used up his spin then: the free one, unless he has watched a video.
    void getDailyBonusReward(const BonusGift& gift, bool isVideo = false);

    // When the last prize was taken, and when the wheel was last seen.
    std::int64_t dailyBonusTimeUsage() const;
    std::int64_t dailyPopUpOpenLastTime() const;
    void setDailyPopUpOpenLastTime(std::int64_t time);
};

} // namespace game
