#pragma once

#include "framework/values/singleton.h"
#include "game/shops/bonus_gift.h"

#include <array>
#include <cstdint>
#include <optional>

namespace game {

// For almost three days somebody grows in the nest with each newly won level, and there are gifts after
// the second, sixth and twelfth. The player's record says it all.
class GrowUpEventManager : public Singleton<GrowUpEventManager> {
public:
    static constexpr std::int64_t GROW_UP_EVENT_DURATION = 244'800'000;
    static constexpr std::int64_t GROW_UP_EVENT_INTERVAL = 518'400'000; // from an end to a start
    static constexpr std::array giftsBarLevels{2, 6, 12};

    std::int64_t growUpEventEnd() const; // 0 when there was none yet
    bool isGrowUpEventNow() const;       // until the last gift
    int getLevelsPassed() const;         // since the start, also beyond the last gift

    // Gifts count from 0.
    int getGiftNumber() const; // of the one that is due, or -1
    bool isGiftTime() const { return getGiftNumber() >= 0; }
    int getGiftLevel() const; // after which it is due, or 0
    bool hasBeenGiftReceived(int giftLevel) const;
    static std::optional<BonusGift> getGrowUpEventGift(int giftNumber);
    void scoreUpGrowUpEventGift(const BonusGift& gift, int giftLevel);

    bool canStartGrowUpEvent() const;
    void startGrowUpEvent();
};

} // namespace game
