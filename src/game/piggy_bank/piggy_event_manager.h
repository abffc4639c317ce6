#pragma once

#include "game/piggy_bank/piggy_event_rules.h"
#include "game/shops/player_balance.h"

#include <algorithm>
#include <cstdint>

namespace game {

// For four and a half days each newly won level puts coins into a piggy bank. From 7,000 on it can be
// bought, and then pays them out.
class PiggyEventManager : public PlayerBalance<PiggyEventManager>, public PiggyEventRules {
public:
    PiggyEventManager();

    int piggyCoins() const { return quantity_; }
    SignalInt& signalOnPiggyCoinsUpdated = signalUpdated_;
    SignalVoid signalOnPiggyEventFinished;

    static std::int64_t piggyEventEnd();
    static bool isPiggyEventActive();

    bool hasEnoughPiggyCoins() const { return piggyCoins() >= PIGGY_BANK_MIN_COINS; }
    bool hasMaximumPiggyCoins() const { return piggyCoins() >= PIGGY_BANK_MAX_COINS; }
    int getRemainingCoinsToFullBank() const {
        return std::max(PIGGY_BANK_MAX_COINS - piggyCoins(), 0);
    }
    bool hasValidPendingReward() const;

    // Each level draws its coins once, when it is won.
    void onLevelStart() { piggyCoinsForLevel_ = 0; }
    int getGeneratedPiggyCoinsForLevel();

    bool canStartPiggyEvent() const;
    void startPiggyEvent();
    void finishPiggyEvent(); // pays the bank out

private:
    int piggyCoinsForLevel_ = 0;
};

} // namespace game
