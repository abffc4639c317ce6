#include "game/farm/growth/farm_level_required_route.h"

#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/growth/farm_level_required_pop_up.h"

#include <utility>

namespace game {

void FarmLevelRequiredRoute::ensureLevelReached(int level, CallbackSuccess callback) {
    if (FarmLevelManager::Instance().farmLevel() >= level) {
        callback(true);
        return;
    }
    start([=, this] { return FarmLevelRequiredPopUp::createPopUp(scene(), level); },
          std::move(callback));
}

} // namespace game
