/*
 * Registers the component classes of farm growth in a single call, so that they are known to the
 * engine.
 */
#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/farm/growth/farm_level_autoupdate.h"
#include "game/farm/growth/farm_level_required_pop_up.h"
#include "game/farm/growth/farm_level_up_pop_up.h"

namespace game {

void registerFarmGrowthComponents() {
    registerComponents<FarmLevelAutoupdate, FarmLevelRequiredPopUp, FarmLevelUpPopUp>();
}

} // namespace game
