#include "game/shops/not_enough_crystals_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/texts/translation.h"
#include "game/scenes/widgets/candy_button.h"

namespace game {

void NotEnoughCrystalsMPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("upgrateButton", &NotEnoughCrystalsMPopUp::upgrateButton_);
}

void NotEnoughCrystalsMPopUp::onStart() {
    setTitle(Translation::_("Not enough crystals"));
    upgrateButton_->signalOnClick.AddListener([this] { answer(true); });
}

} // namespace game
