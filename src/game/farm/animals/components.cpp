#include "game/components.h"

namespace game {

void registerAnimalComponents() {}

} // namespace game
