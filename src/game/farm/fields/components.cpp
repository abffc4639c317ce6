#include "game/components.h"

namespace game {

void registerFieldComponents() {}

} // namespace game
