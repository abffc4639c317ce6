#include "game/components.h"

namespace game {

void registerWheelComponents() {}

} // namespace game
