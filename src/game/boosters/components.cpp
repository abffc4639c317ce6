/*
 * Registers this module's components, so that layouts can use them by name; a new booster
 * component must be added here.
 */
#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/boosters/booster_button.h"
#include "game/boosters/booster_fly_animation.h"
#include "game/boosters/buy_booster_pop_up.h"

namespace game {

void registerBoosterComponents() {
    registerComponents<BoosterButton, BoosterButtonAutoupdate, BoosterFlyAnimation>();
    registerComponents<BuyBoosterPopUp>();
}

} // namespace game
