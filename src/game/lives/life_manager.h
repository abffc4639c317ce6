#pragma once

#include "framework/signals/signals.h"
#include "framework/values/singleton.h"
#include "game/player/fwd.h"
#include "game/shops/fwd.h"
#include "game/shops/inner_product.h"

#include <cstdint>

namespace game {

// A level costs a life, which a win gives back. There are five, and one comes back every half hour.
//
// They are counted on this device only. Unlimited lives are a while in the player's record instead;
// as long as it lasts, the count is `UNLIM_QUANTITY`.
class LifeManager : public Singleton<LifeManager> {
public:
    static constexpr int UNLIM_QUANTITY = -20;
    static constexpr int fullLivesCount = 5;
    static constexpr std::int64_t AddLifeEvery = 1'800'000;

    static void relogin();
    void init();

    int lifeQuantity() const { return lifeQuantity_; }
    SignalInt signalOnLifeQuantityChanged;
    // Milliseconds to the next life, or to the end of the unlimited ones; 0 when there are all.
    std::int64_t timeToNext() const { return timeToNext_; }
    SignalLong signalOnTimeToNextChanged;

    bool isUnlimitedLives() const { return lifeQuantity_ == UNLIM_QUANTITY; }
    bool isFullLife() const { return lifeQuantity_ >= fullLivesCount; }
    bool canStartLevel() const { return isUnlimitedLives() || lifeQuantity_ > 0; }
    bool lacksLives(); // for which a refill would do; those that have just been given count

    bool useLife();             // for a level; false without one
    bool isLifeAtStake() const; // in the level that is played now
    // The player has seen what became of his level, and of its life.
    void endLevel();
    // Whether the game was closed in the middle of a level, and its life isn't back yet. True once.
    bool hasLostLifeUnseen();
    void returnLife();
    void makeLivesFull();
    InnerProduct refillLivesProduct() const; // cheaper while some are left

private:
    void onPlayerUpdated(const Player& player);
    void updateTimeToNext();
    bool isTimeToAddLife();
    void onAppResume();
    std::int64_t unlimitedLivesLeft() const;

    void setLifeQuantity(int quantity);
    void setTimeToNext(std::int64_t time);
    void setTimeToAddLife(std::int64_t time);

    void planUnlimitedLivesReminder();
    void cancelUnlimitedLivesReminder();
    void cancelFullLivesReminder();

    int lifeQuantity_ = fullLivesCount;
    std::int64_t timeToNext_ = 0;
    std::int64_t timeToAddLife_ = 0; // when the next one is due
    std::int64_t unlimitedLivesEnd_ = 0;
    bool isFullLivesNotificationCanceled_ = false;
};

} // namespace game
