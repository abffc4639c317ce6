#include "game/hub/forget_farm.h"

#include "framework/storage/key_value.h"
#include "game/boosters/booster_manager.h"
#include "game/farm/animals/animal_house_lessons.h"
#include "game/farm/factory/factory_lessons.h"
#include "game/farm/story/task_manager.h"
#include "game/hub/choose_level_tutorials.h"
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
    KeyValue::deleteKey(FactoryLessons::STORAGE_KEY_FACTORY_TUTORIAL_STEP);
    KeyValue::deleteKey(AnimalHouseLessons::STORAGE_KEY_ANIMAL_HOUSE_TUTORIAL_STEP);
    ChooseLevelTutorials::forgetBoosters();
}

} // namespace game
