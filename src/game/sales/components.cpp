#include "game/components.h"

namespace game {

void registerSaleComponents() {}

} // namespace game
