#include "game/farm/barn/buy_something_m_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/translation.h"
#include "game/farm/rules_manager.h"
#include "game/scenes/widgets/candy_button.h"

#include <fmt/format.h>

namespace game {

namespace {

std::string_view getProductDescription(const BarnProduct* product) {
    switch (product ? product->type : BarnProductType::Unknown) {
    case BarnProductType::Crop:
        return "You do not have enough product. You can use fields to grow some or buy now.";
    case BarnProductType::BuildingTool:
        return "You do not have enough building tools. You can buy now or finish some orders to "
               "get more.";
    default:
        return "You do not have enough product. Would you like to buy missing part?";
    }
}

} // namespace

void BuySomethingMPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("buyButton", &BuySomethingMPopUp::buyButton_);
    c.required("productQuantityLabel", &BuySomethingMPopUp::productQuantityLabel_);
    c.required("mainLabel", &BuySomethingMPopUp::mainLabel_);
    c.required("productSprite", &BuySomethingMPopUp::productSprite_);
}

void BuySomethingMPopUp::onStart() {
    int id = productPurchase_.productId;
    const BarnProduct* product = rules().getProductInfo(id);
    setTitle(product ? product->title() : Translation::_("Buy Product"));
    mainLabel_->setText(Translation::_(getProductDescription(product)));
    productQuantityLabel_->setText(fmt::format("×{}", productPurchase_.quantity));
    productSprite_->setSprite(BarnProduct::getIcon(id));
    buyButton_->setCoinsQuantity(productPurchase_.price);
    buyButton_->signalOnClick.AddListener([this] { answer(true); });
}

} // namespace game
