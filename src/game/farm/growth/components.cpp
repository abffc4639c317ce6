#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/farm/growth/experience_fly_animation.h"

namespace game {

void registerFarmGrowthComponents() {
    registerComponents<ExperienceFlyAnimation, ExperienceLabel, CrystalsFlyingLabel>();
}

} // namespace game
