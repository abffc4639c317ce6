#include "game/farm/barn/barn_increase_item.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "game/farm/rules.h"
#include "game/scenes/widgets/candy_button.h"

#include <fmt/format.h>

namespace game {

void BarnIncreaseItem::describe(ComponentClass& c) {
    c.required("stateLayout", &BarnIncreaseItem::stateLayout_);
    c.required("mainIcon", &BarnIncreaseItem::mainIcon_);
    c.required("quantity", &BarnIncreaseItem::quantity_);
    c.required("buyButton", &BarnIncreaseItem::buyButton_);
}

void BarnIncreaseItem::createIncreaseBarnItem(const ProductQuantity& tool) {
    const BarnManager& barn = BarnManager::Instance();
    mainIcon_->setSprite(BarnProduct::getIcon(tool.productId));
    quantity_->setText(
        fmt::format("{}/{}", barn.getProductQuantity(tool.productId), tool.quantity));
    auto missing = barn.getMissingPurchaseInfo(tool.productId, tool.quantity);
    stateLayout_.setState(missing ? IncreaseItemType::NotEnought : IncreaseItemType::Enought);
    if (missing) {
        buyButton_->setCoinsQuantity(missing->price);
        buyButton_->signalOnClick.AddListener(
            [this, purchase = *missing] { signalOnBuyClick.Invoke(purchase); });
    }
}

} // namespace game
