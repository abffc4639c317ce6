#include "game/sales/sale_with_boosters_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/texts/translation.h"
#include "game/sales/sale_price.h"
#include "game/scenes/widgets/sale_items_view.h"

namespace game {

namespace {

SalePrice::BackgroundState backgroundOf(SaleTypeState look) {
    using enum SalePrice::BackgroundState;
    return look == SaleTypeState::StarterPack ? Green
           : look == SaleTypeState::Halloween ? Halloween
                                              : Pink;
}

} // namespace

void SaleWithBoostersPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("saleTypeStateLayout", &SaleWithBoostersPopUp::saleTypeStateLayout_);
    c.required("itemsView", &SaleWithBoostersPopUp::itemsView_);
    c.required("salePrice", &SaleWithBoostersPopUp::salePrice_);
    c.operation("onBuyClick", &SaleWithBoostersPopUp::onBuyClick);
}

void SaleWithBoostersPopUp::onStart() {
    if (!sale_) {
        return;
    }
    SaleTypeState look = sale_->info.look.value();
    setTitle(Translation::_(sale_->info.title));
    saleTypeStateLayout_.setState(look);
    itemsView_->init(sale_->offer.purchaseId);
    salePrice_->init(*sale_, backgroundOf(look));
}

} // namespace game
