#include "game/nest/grow_up_event_gift.h"

#include "engine/objects/field_kinds.h"

namespace game {

void GrowUpEventGift::describe(ComponentClass& c) {
    c.required("eventGiftStateLayout", &GrowUpEventGift::eventGiftStateLayout);
}

} // namespace game
