#include "game/components.h"

namespace game {

void registerPathComponents() {}

} // namespace game
