#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/nest/grow_up_event_gift.h"

namespace game {

void registerNestComponents() { registerComponents<GrowUpEventGift>(); }

} // namespace game
