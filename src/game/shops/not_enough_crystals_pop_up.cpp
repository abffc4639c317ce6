/*
 * Words the pop-up by what the player can reach: the store if it is available, else the orders, or
 * the barn while orders are locked. The button answers true in each case, so whoever asked has to
 * work out where to go.
 */
#include "game/shops/not_enough_crystals_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "framework/texts/translation.h"
#include "game/farm/orders/orders_manager.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/candy_label.h"

namespace game {

void NotEnoughCrystalsMPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("upgrateButton", &NotEnoughCrystalsMPopUp::upgrateButton_);
    c.required("advice", &NotEnoughCrystalsMPopUp::advice_);
}

void NotEnoughCrystalsMPopUp::onStart() {
    bool hasStore = platform().store->isAvailable();
    bool hasOrders = OrdersManager::Instance().isOrdersUnlocked();
    setTitle(Translation::_(hasStore ? "Not enough crystals" : "Get crystals"));
    if (!hasStore) {
        upgrateButton_->setButtonText(Translation::_(hasOrders ? "To the orders" : "To the barn"));
    }
    // Apart from the store check: with a store and locked orders, just the advice changes.
    if (!hasOrders) {
        advice_->setText(Translation::_("What you sell in the barn brings crystals."));
    }
    upgrateButton_->signalOnClick.AddListener([this] { answer(true); });
}

} // namespace game
