#include "game/player/accumulated_analytics_info.h"

#include "framework/native/statistics_parameters.h"

#include <iterator>

namespace game {

namespace {

constexpr int QUANTITY_OF_LEVELS_TO_STORE_IN_LOSES = 6; // below the newest one

} // namespace

void AccumulatedAnalyticsInfo::setLevelId(int level) { counts_ = of(level); }

void AccumulatedAnalyticsInfo::count(int level, int Counts::*what, int quantity) {
    setLevelId(level);
    counts_.*what += quantity;
}

void AccumulatedAnalyticsInfo::appendLevelStatistics(int level, StatisticsParameters& parameters) {
    setLevelId(level);
    parameters.set("loses", counts_.loses);
    parameters.set("levelBoosters", counts_.levelBoosters);
    parameters.set("startingBoosters", counts_.startingBoosters);
    parameters.set("coinsSpent", counts_.coins);
    parameters.accumulatedValue = counts_.coins;
}

void AccumulatedAnalyticsInfo::appendLevelState(int level, JSONObject& state) const {
    Counts counts = of(level);
    state.set("levelBoosters", counts.levelBoosters);
    state.set("startingBoosters", counts.startingBoosters);
    state.set("videoMoves2", counts.videoMoves);
}

void AccumulatedAnalyticsInfo::describe(JsonFields& fields) {
    fields("level", counts_.levelId);
    fields("loses", counts_.loses);
    fields("levelBoosters", counts_.levelBoosters);
    fields("startingBoosters", counts_.startingBoosters);
    fields("videoMoves2", counts_.videoMoves);
    fields("coins", counts_.coins);
    fields("transactions", counts_.transactions);
}

void AccumulatedAnalyticsInfoForLevels::logLevelLose(int level) {
    ++loses_[level];
    if (loses_.size() <= QUANTITY_OF_LEVELS_TO_STORE_IN_LOSES) {
        return;
    }
    for (auto entry = loses_.begin(); entry != loses_.end();) {
        bool isOld = entry->first < level - QUANTITY_OF_LEVELS_TO_STORE_IN_LOSES;
        entry = isOld ? loses_.erase(entry) : std::next(entry);
    }
}

void AccumulatedAnalyticsInfoForLevels::fromJSON(const JSONObject& json) {
    moves5PurchasedLevel_ = json.getInt("level5moves");
    loses_ = JSONArray::readDictionaryFromInts(json.getArray("loses"));
}

JSONObject AccumulatedAnalyticsInfoForLevels::toJSON() const {
    JSONObject json;
    json.set("level5moves", moves5PurchasedLevel_);
    json.set("loses", JSONArray::toArrayDictionary(loses_));
    return json;
}

} // namespace game
