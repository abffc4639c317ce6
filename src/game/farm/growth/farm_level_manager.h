#pragma once

#include "framework/values/singleton.h"
#include "game/farm/story/task_manager.h"

namespace game {

// How far the farm's buildings have come.
class FarmLevelManager : public Singleton<FarmLevelManager> {
public:
    // Once the old fields have been cleared.
    bool isBuilderUnlocked() const { return TaskManager::Instance().isTaskDone(9); }
};

} // namespace game
