#include "game/sales/sale_with_coins_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/sales/sale_price.h"
#include "game/scenes/widgets/candy_label.h"
#include "game/shops/pricelist_manager.h"

namespace game {

void SaleWithCoinsPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("coinsLabel", &SaleWithCoinsPopUp::coinsLabel_);
    c.required("salePrice", &SaleWithCoinsPopUp::salePrice_);
    c.operation("onBuyClick", &SaleWithCoinsPopUp::onBuyClick);
}

void SaleWithCoinsPopUp::onStart() {
    if (!sale_) {
        return;
    }
    setTitle(Translation::_(sale_->info.title));
    const Purchase* purchase =
        PricelistManager::Instance().pricelist().getPaymentPurchaseById(sale_->offer.purchaseId);
    if (purchase) {
        coinsLabel_->setText(NumbersFormat::formatLongNumber(purchase->gift.coins));
    } else {
        logError("Purchase is missing");
    }
    salePrice_->init(*sale_, SalePrice::BackgroundState::Pink);
}

} // namespace game
