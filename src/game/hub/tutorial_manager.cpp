#include "game/hub/tutorial_manager.h"

#include "game/farm/story/task_manager.h"
#include "game/player/level_manager.h"

namespace game {

namespace {

constexpr int firstLevelWithoutArrows = 5;

bool isTimeForArrows() {
    return LevelManager::Instance().playerNextLevel() < firstLevelWithoutArrows;
}

} // namespace

bool TutorialManager::isTimeToShowPlayArrow() {
    return isTimeForArrows() && TaskManager::Instance().stars() == 0;
}

bool TutorialManager::isTimeToShowTasksArrow() {
    return isTimeForArrows() && TaskManager::Instance().stars() > 0;
}

} // namespace game
