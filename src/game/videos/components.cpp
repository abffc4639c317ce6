#include "game/components.h"

namespace game {

void registerVideoComponents() {}

} // namespace game
