#include "game/farm/barn/barn_sell_item_m_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/time_format.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/builder_config.h"
#include "game/scenes/widgets/candy_button.h"

#include <algorithm>

namespace game {

void BarnSellItemMPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("sellButton", &BarnSellItemMPopUp::sellButton_);
    c.required("minusButton", &BarnSellItemMPopUp::minusButton_);
    c.required("plusButton", &BarnSellItemMPopUp::plusButton_);
    c.required("productQuantityLabel", &BarnSellItemMPopUp::productQuantityLabel_);
    c.required("heldLabel", &BarnSellItemMPopUp::heldLabel_);
    c.required("productSprite", &BarnSellItemMPopUp::productSprite_);
}

void BarnSellItemMPopUp::onStart() {
    setTitle(product_.title());
    productSprite_->setSprite(BuilderConfig::icon(product_));
    quantityMax_ = BarnManager::Instance().getProductQuantity(product_.id);
    heldLabel_->setText(NumbersFormat::formatLongNumber(quantityMax_));
    currentProductQuantity_ = std::max(quantityMax_ / 2, 1);
    changeQuantity(0);
    minusButton_->signalOnClick.AddListener([this] { changeQuantity(-1); });
    plusButton_->signalOnClick.AddListener([this] { changeQuantity(1); });
    sellButton_->signalOnClick.AddListener([this] { answer(currentProductQuantity_); });
}

void BarnSellItemMPopUp::changeQuantity(int by) {
    currentProductQuantity_ =
        std::clamp(currentProductQuantity_ + by, 1, std::max(quantityMax_, 1));
    minusButton_->setIsEnabled(currentProductQuantity_ > 1);
    plusButton_->setIsEnabled(currentProductQuantity_ < quantityMax_);
    productQuantityLabel_->setText(NumbersFormat::formatLongNumber(currentProductQuantity_));
    sellButton_->setCoinsQuantity(
        BarnManager::Instance().getSellCrystalsReward(product_, currentProductQuantity_));
}

} // namespace game
