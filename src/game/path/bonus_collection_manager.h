#pragma once

#include "framework/signals/signals.h"
#include "framework/values/singleton.h"
#include "game/path/backend_event_data.h"
#include "game/path/bonus_collection_event_data.h"
#include "game/path/player_bonus_collection.h"
#include "game/player/amounts.h"
#include "game/player/fwd.h"

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

namespace game {

// The path of prizes: for some days eight levels beside the others, with gifts after the third, sixth and
// eighth, and lives of its own. The server says when, and with which levels and gifts.
class BonusCollectionManager : public Singleton<BonusCollectionManager> {
public:
    static constexpr std::array BONUS_GIFTS_LEVELS{3, 6, 8}; // after which its gifts are due
    static constexpr std::int64_t BONUS_COLLECTION_MIN_DURATION = 14'400'000; // worth a start

    static void relogin() { removeInstance(); }
    void init();

    bool canStartEvent() const;
    bool startEvent();          // false when it can't
    bool isEventActive() const; // for this player, until he has all gifts
    std::int64_t getEndTime() const { return data_ ? data_->getEndTime() : 0; }

    static const PlayerBonusCollection& getBonusCollection();
    // Levels of the path count from 1. The next one is 9 when all are passed.
    static int getNextLevelId() { return increased(getBonusCollection().levels, 1); }
    int getLevelId(int position) const; // among all levels; 0 when there is none
    std::vector<int> getLevelIds() const {
        return bonusData_ ? bonusData_->levels : std::vector<int>();
    }

    // Of the levels that the player has seen grandpa walk past.
    static int getLastPassedLevelId();
    static void saveLastPassedLevelId(int count);

    // Gifts count from 1.
    int getNextAvailableGiftId() const; // 0 when none is due
    const BonusGift* getGiftInfo(int giftId) const;
    void useGift(int giftId);

    static int getRemainingLives() { return getBonusCollection().lives; }
    SignalInt signalOnLivesUpdated;
    int getRefillPrice() const { return bonusData_ ? bonusData_->refillPrice : 0; }
    std::int64_t getRefillRemainingTime() const; // to new lives for nothing
    bool hasEnoughLives() { return getRemainingLives() > 0 || refillIfCan(); }
    // Both only without a life, since a refill begins the path anew.
    bool refillIfCan();
    bool refillForCoins();

    void endBonusCollectionLevel(bool won, int score);

private:
    bool isRunning() const;
    bool hasAllLevels() const;
    bool needsLives() const { return isEventActive() && getRemainingLives() == 0; }
    void refill(int coins);
    void markLevelAsPassed(int position, int score);
    void markLevelAsLost();

    std::optional<BackendEventData> data_;
    std::optional<BonusCollectionEventData> bonusData_;
};

} // namespace game
