#include "game/hub/forget_farm.h"

#include "framework/storage/key_value.h"
#include "game/boosters/booster_manager.h"
#include "game/farm/story/task_manager.h"
#include "game/player/level_effort.h"

namespace game {

void forgetFarm() {
    TaskManager::saveShownTasksState({});
    BoosterManager::Instance().setActiveBoosters({});
    LevelEffort& effort = LevelEffort::Instance();
    effort.current = AccumulatedAnalyticsInfo();
    effort.lastLevels = AccumulatedAnalyticsInfoForLevels();
    effort.saveCurrent();
    effort.saveLastLevels();
    for (const char* given :
         {"factoryTutorialStep", "animalHouseTutorialStep", "Tut-Starting-Booster-2",
          "Tut-Starting-Booster-3", "Tut-Starting-Booster-4"}) {
        KeyValue::deleteKey(given);
    }
}

} // namespace game
