#include "game/sales/sale_price.h"

#include "engine/objects/field_kinds.h"
#include "framework/time/time_utils.h"
#include "game/sales/sale_manager.h"
#include "game/scenes/widgets/backward_timer.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/candy_label.h"
#include "game/shops/payments_manager.h"

namespace game {

void SalePrice::describe(ComponentClass& c) {
    c.required("backgroundStateLayout", &SalePrice::backgroundStateLayout_);
    c.required("priceButton", &SalePrice::priceButton_);
    c.required("old", &SalePrice::old_);
    c.required("oldPrice", &SalePrice::oldPrice_);
    c.required("discount", &SalePrice::discount_);
    c.required("timer", &SalePrice::timer_);
}

void SalePrice::init(const Sale& sale, BackgroundState state) {
    offer_ = sale.offer;
    endTime_ = sale.endTime;
    backgroundStateLayout_.setState(state);
    discount_->setText(SaleManager::formatDiscount(offer_.discount));
    timer_->startTimer(sale.endTime);
    showPrices();
}

void SalePrice::showPrices() {
    InAppPrice price = offer_.price();
    InAppPrice oldPrice = offer_.oldPrice();
    bool isSold = PaymentsManager::Instance().getInAppProduct(offer_.purchaseId);
    bool isOver = endTime_ < TimeUtilsMS::Now();
    priceButton_->setButtonText(isSold ? price.toString() : "");
    priceButton_->setIsEnabled(isSold && !isOver);
    old_->setActive(oldPrice.amount > price.amount);
    oldPrice_->setText(oldPrice.toString());
}

} // namespace game
