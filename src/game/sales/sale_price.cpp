#include "game/sales/sale_price.h"

#include "engine/objects/field_kinds.h"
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
    const SaleOffer& offer = sale.offer;
    backgroundStateLayout_.setState(state);
    priceButton_->setButtonText(offer.price.toString());
    priceButton_->setIsEnabled(PaymentsManager::Instance().getInAppProduct(offer.purchaseId));
    old_->setActive(offer.oldPrice.cents > offer.price.cents);
    oldPrice_->setText(offer.oldPrice.toString());
    discount_->setText(SaleManager::formatDiscount(offer.discount));
    timer_->startTimer(sale.endTime);
}

} // namespace game
