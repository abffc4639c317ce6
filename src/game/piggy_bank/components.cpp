#include "game/components.h"

namespace game {

void registerPiggyBankComponents() {}

} // namespace game
