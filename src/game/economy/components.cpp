#include "game/economy/components.h"

#include "engine/objects/component_class.h"
#include "game/economy/booster_button.h"
#include "game/economy/booster_fly_animation.h"
#include "game/economy/crystals_price_label.h"
#include "game/economy/experience_fly_animation.h"

namespace game {

void registerEconomyComponents() {
    registerComponents<BoosterButton, BoosterButtonAutoupdate, BoosterFlyAnimation,
                       ExperienceFlyAnimation, ExperienceLabel, CrystalsFlyingLabel,
                       CrystalsPriceLabel>();
}

} // namespace game
