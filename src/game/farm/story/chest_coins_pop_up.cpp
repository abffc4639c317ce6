#include "game/farm/story/chest_coins_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/services/time_format.h"
#include "game/scenes/game_scene.h"

namespace game {

void ChestCoinsPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("coinsQuantity", &ChestCoinsPopUp::coinsQuantity_);
}

void ChestCoinsPopUp::createPopUp(GameScene& parent, int coins, CallbackVoid onClose) {
    openPopUp<ChestCoinsPopUp>(
        parent, "ChestCoinsPopUp",
        [=](ChestCoinsPopUp& popUp) {
            popUp.coinsQuantity_->setText("+" + NumbersFormat::formatLongNumber(coins));
            popUp.signalOnClose.AddOnce(onClose);
        },
        onClose);
}

} // namespace game
