/*
 * Tells the player that crystals are lacking and passes his decision to one callback: true when he
 * clicks the button, false when he closes the window. What follows from true is up to the caller.
 */
#include "game/economy/not_enough_crystals_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/services/translation.h"
#include "game/scenes/widgets/candy_button.h"

namespace game {

void NotEnoughCrystalsMPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("upgrateButton", &NotEnoughCrystalsMPopUp::upgrateButton_);
}

void NotEnoughCrystalsMPopUp::createPopUp(GameScene& parent, CallbackSuccess answer) {
    CallbackVoid closed = [answer] { answer(false); };
    openPopUp<NotEnoughCrystalsMPopUp>(
        parent, "NotEnoughCrystalsMPopUp",
        [answer, closed](NotEnoughCrystalsMPopUp& popUp) {
            popUp.answer_ = answer;
            popUp.signalOnClose.AddListener(closed);
        },
        closed);
}

void NotEnoughCrystalsMPopUp::onStart() {
    setTitle(Translation::_("Not enough crystals"));
    upgrateButton_->signalOnClick.AddListener([this] {
        // The check keeps a second click during hiding from answering true again.
        if (!hideStarted()) {
            hide();
            answer_(true);
        }
    });
}

} // namespace game
