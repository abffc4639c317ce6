#include "game/shops/not_enough_crystals_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "framework/texts/translation.h"
#include "game/farm/orders/orders_manager.h"
#include "game/scenes/widgets/candy_button.h"

namespace game {

void NotEnoughCrystalsMPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("upgrateButton", &NotEnoughCrystalsMPopUp::upgrateButton_);
}

void NotEnoughCrystalsMPopUp::onStart() {
    setTitle(Translation::_("Not enough crystals"));
    if (!platform().store->isAvailable()) {
        upgrateButton_->setButtonText(Translation::_(
            OrdersManager::Instance().isOrdersUnlocked() ? "To the orders" : "To the barn"));
    }
    upgrateButton_->signalOnClick.AddListener([this] { answer(true); });
}

} // namespace game
