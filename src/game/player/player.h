#pragma once

#include "game/path/player_bonus_collection.h"
#include "game/player/pending_payment.h"
#include "game/player/player_short.h"
#include "game/social/request_info.h"
#include "game/videos/player_multiple_rewarded.h"

#include <cstdint>
#include <string>
#include <vector>

namespace game {

// All that the game knows of its player. The server sends the record whole and the device keeps a
// copy; in between it changes only through pending actions. Times are milliseconds since 1970, 0
// when not set.
class Player : public PlayerShort {
public:
    int launch = 0; // how often the game was started
    int coins = 0;
    int crystals = 0;
    int experience = 0;
    std::vector<int> level; // the score of each passed level, from level 1 on; 0 without a result
    std::vector<int> boosters; // how many, by the booster's number

    std::vector<PendingPayment> pendingPayments;
    std::vector<int> paymentHistory; // the amounts
    std::int64_t lastPaymentDate = 0;

    std::vector<int> paidDecor; // tasks whose decor was bought before there were variants
    std::vector<TaskPaidDecorItem> newPaidDecor;
    int finishedDay = 0; // of the quest line

    std::int64_t unlimitedLifesStartTime = 0;
    std::int64_t unlimitedLifesDuration = 0;

    bool isLocalTime = false; // the times are the device's, not the server's
    std::int64_t lastUpdateTime = 0;
    std::int64_t answers = 0; // so many has the server given this player, with this one
    std::int64_t created = 0;
    std::int64_t previousLaunch = 0;

    bool allowRewardedVideo = false;
    std::int64_t lastRewardedVideoWatch = 0;
    std::int64_t rewardedVideoEvery = 0;
    PlayerMultipleRewarded multipleRewarded;

    bool isDailyBonus = false;
    int dbonSpins = 0; // daily-bonus spins in a row

    std::int64_t piggyStart = 0;
    int piggyCoins = 0;
    bool piggyFinished = false;
    int piggyPass = 0;

    int growUpEventLevel = 0; // where the player was when it started
    std::int64_t growUpEventStart = 0;
    int growUpEventGiftLevel = 0;

    PlayerBonusCollection bonusCollection;
    std::vector<RequestInfo> requests;
    std::vector<std::string> friends; // their player ids

    // Once for each record that comes from the server; later calls change nothing.
    void convertToLocalTime(std::int64_t serverTime, std::int64_t localTime);
    static std::int64_t convertTime(std::int64_t time, std::int64_t serverTime,
                                    std::int64_t localTime);
    // The year 5138: whoever names a later time can't be reckoned with.
    static constexpr std::int64_t EndOfTime = 100'000'000'000'000;

    void fromJSON(const JSONObject& json) override;
    // For the device's own copy, without requests, which are worth nothing without the server.
    JSONObject toJSON() const override;

private:
    // Everything but what is read or written in a way of its own.
    void describe(JsonFields& fields);
};

} // namespace game
