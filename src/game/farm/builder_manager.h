#pragma once

#include "framework/values/singleton.h"
#include "game/farm/growth/farm_level_manager.h"

#include <vector>

namespace game {

// Starts everybody who produces on the farm. They all live on after a login as somebody else.
class BuilderManager : public Singleton<BuilderManager> {
public:
    void init(); // at each login

    std::vector<FarmLevelUnlockedItem> getUnlockedOnLevel(int level) const;

private:
    bool isTicking_ = false;
};

} // namespace game
