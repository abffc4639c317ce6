#include "game/nest/animal_event_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/texts/translation.h"
#include "game/nest/grow_up_event_bar.h"
#include "game/nest/grow_up_event_manager.h"

namespace game {

void AnimalEventPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("growUpEventBar", &AnimalEventPopUp::growUpEventBar_);
    c.operation("onPlayClick", &AnimalEventPopUp::onPlayClick);
}

void AnimalEventPopUp::onStart() {
    setTitle(Translation::_("Orchid Flower"));
    growUpEventBar_->show(GrowUpEventManager::Instance().getLevelsPassed());
}

} // namespace game
