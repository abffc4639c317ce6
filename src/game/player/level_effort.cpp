#include "game/player/level_effort.h"

#include "framework/storage/secured_key_value.h"

namespace game {

namespace {

constexpr const char* STORAGE_PLAYER_STATS = "analytics.stats";
constexpr const char* STORAGE_PLAYER_STATS_FOR_LEVELS = "analytics.stats.forlevels";

} // namespace

LevelEffort::LevelEffort()
    : current(*SecuredKeyValue::read<AccumulatedAnalyticsInfo>(STORAGE_PLAYER_STATS,
                                                               AccumulatedAnalyticsInfo())),
      lastLevels(*SecuredKeyValue::read<AccumulatedAnalyticsInfoForLevels>(
          STORAGE_PLAYER_STATS_FOR_LEVELS, AccumulatedAnalyticsInfoForLevels())) {}

void LevelEffort::logLevelLose(int level) {
    current.logLevelLose(level);
    saveCurrent();
    lastLevels.logLevelLose(level);
    saveLastLevels();
}

int LevelEffort::getTotalLosesBeforeLevel(int level, int count) const {
    int total = 0;
    if (level >= count) {
        for (const auto& [lost, times] : lastLevels.getLoses()) {
            total += lost >= level - count && lost < level ? times : 0;
        }
    }
    return total;
}

bool LevelEffort::isMoves5Purchased(int level, int count) const {
    return level - lastLevels.getMoves5PurchasedLevel() <= count;
}

void LevelEffort::saveCurrent() const { SecuredKeyValue::write(STORAGE_PLAYER_STATS, current); }

void LevelEffort::saveLastLevels() const {
    SecuredKeyValue::writeAsyncLater(STORAGE_PLAYER_STATS_FOR_LEVELS, lastLevels);
}

} // namespace game
