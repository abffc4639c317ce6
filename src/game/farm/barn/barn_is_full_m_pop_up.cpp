#include "game/farm/barn/barn_is_full_m_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/texts/translation.h"
#include "game/scenes/widgets/candy_button.h"

namespace game {

void BarnIsFullMPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("upgrateButton", &BarnIsFullMPopUp::upgrateButton_);
}

void BarnIsFullMPopUp::onStart() {
    setTitle(Translation::_("Barn is Full"));
    upgrateButton_->signalOnClick.AddListener([this] { answer(true); });
}

} // namespace game
