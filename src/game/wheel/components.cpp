#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/wheel/daily_bonus_button.h"
#include "game/wheel/daily_bonus_pop_up.h"
#include "game/wheel/wheel.h"

namespace game {

void registerWheelComponents() { registerComponents<DailyBonusButton, DailyBonusPopUp, Wheel>(); }

} // namespace game
