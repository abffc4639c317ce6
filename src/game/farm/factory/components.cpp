#include "game/components.h"

namespace game {

void registerFactoryComponents() {}

} // namespace game
