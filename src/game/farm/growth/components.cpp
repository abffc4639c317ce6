#include "game/components.h"

namespace game {

void registerFarmGrowthComponents() {}

} // namespace game
