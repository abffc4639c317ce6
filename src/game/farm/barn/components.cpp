#include "game/components.h"

namespace game {

void registerBarnComponents() {}

} // namespace game
