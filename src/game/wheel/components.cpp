#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/wheel/daily_bonus_button.h"

namespace game {

void registerWheelComponents() { registerComponents<DailyBonusButton>(); }

} // namespace game
