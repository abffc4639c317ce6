#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/nest/animal_event_pop_up.h"
#include "game/nest/grow_up_event_bar.h"
#include "game/nest/grow_up_event_building.h"
#include "game/nest/grow_up_event_gift.h"

namespace game {

void registerNestComponents() {
    registerComponents<AnimalEventPopUp, GrowUpEventBar, GrowUpEventBuilding, GrowUpEventGift>();
}

} // namespace game
