#pragma once

#include "framework/values/singleton.h"
#include "game/player/accumulated_analytics_info.h"

namespace game {

// What the player has put into the present level and the last few. The game helps him by it, and
// analytics tells of it. Only levels of the main map count.
class LevelEffort : public Singleton<LevelEffort> {
public:
    static void relogin() { removeInstance(); }
    LevelEffort();

    void logLevelLose(int level);
    int getLosesOnCurrentLevel(int level) const { return current.getLoses(level); }
    int getTotalLosesBeforeLevel(int level, int count) const; // on so many levels before it
    bool isMoves5Purchased(int level, int count) const;       // on it, or so many levels before

    // Whoever changes them saves them.
    AccumulatedAnalyticsInfo current;
    AccumulatedAnalyticsInfoForLevels lastLevels;
    void saveCurrent() const;
    void saveLastLevels() const;
};

} // namespace game
