#pragma once

#include "engine/values/ordered_map.h"
#include "framework/json/json_fields.h"
#include "game/fwd.h"

namespace game {

// How hard a level was for the player. Whoever counts something for another level begins anew there.
class AccumulatedAnalyticsInfo : public DescribedRecord {
public:
    AccumulatedAnalyticsInfo() = default;
    explicit AccumulatedAnalyticsInfo(int level) { counts_.levelId = level; }
    void setLevelId(int level);

    void logLevelLose(int level) { count(level, &Counts::loses, 1); }
    void logLevelBoosterUsage(int level) { count(level, &Counts::levelBoosters, 1); }
    void logMovesForVideoUsage(int level) { count(level, &Counts::videoMoves, 1); }
    void logStartingBoosterUsage(int level, int quantity) {
        count(level, &Counts::startingBoosters, quantity);
    }
    void logCoinsUsage(int level, int coins) { count(level, &Counts::coins, coins); }
    void logMoneyTransaction(int level) { count(level, &Counts::transactions, 1); }

    // Begins anew for another level, too.
    void appendLevelStatistics(int level, StatisticsParameters& parameters);

    // These only ask: the counts of the current level decide how much it helps the player.
    int getLoses(int level) const { return of(level).loses; }
    void appendLevelState(int level, JSONObject& state) const;

private:
    void describe(JsonFields& fields) override;

    struct Counts {
        int levelId = -1;
        int loses = 0;
        int levelBoosters = 0;
        int startingBoosters = 0;
        int videoMoves = 0; // got for watching a video
        int coins = 0;      // spent on more moves
        int transactions = 0;
    };
    void count(int level, int Counts::*what, int quantity);
    Counts of(int level) const { return level == counts_.levelId ? counts_ : Counts{level}; }

    Counts counts_;
};

// What is remembered of the last few levels.
class AccumulatedAnalyticsInfoForLevels : public JSONSupport {
public:
    void logLevelLose(int level);
    void logCoinsUsage(int level) { moves5PurchasedLevel_ = level; }

    const OrderedMap<int, int>& getLoses() const { return loses_; }
    int getMoves5PurchasedLevel() const { return moves5PurchasedLevel_; }

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;

private:
    int moves5PurchasedLevel_ = 0;
    OrderedMap<int, int> loses_;
};

} // namespace game
