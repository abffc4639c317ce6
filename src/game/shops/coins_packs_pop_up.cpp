#include "game/shops/coins_packs_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/texts/translation.h"
#include "game/scenes/widgets/gg_button.h"
#include "game/shops/coins_pop_up_one_row.h"

namespace game {

void CoinsPacksPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("coinsRowsNoScrollView", &CoinsPacksPopUp::coinsRowsNoScrollView_);
    c.required("coinsRowsScrollView", &CoinsPacksPopUp::coinsRowsScrollView_);
    c.required("coinspacksRowsNoScrollView", &CoinsPacksPopUp::coinspacksRowsNoScrollView_);
    c.required("coinspacksRowsScrollView", &CoinsPacksPopUp::coinspacksRowsScrollView_);
    c.required("scrollViewStateLayout", &CoinsPacksPopUp::scrollViewStateLayout_);
    c.required("moreOffersButton", &CoinsPacksPopUp::moreOffersButton_);
}

void CoinsPacksPopUp::createPopUp(GameScene& parent, Choice choice) {
    ask<CoinsPacksPopUp>(
        parent, [choice](CoinsPacksPopUp& popUp) { popUp.choice_ = choice; },
        [choice] { choice(nullptr, PaymentsManager::CoinsPopUpVariant::Default); });
}

void CoinsPacksPopUp::onStart() {
    setTitle(Translation::_("Farm Shop"));
    moreOffersButton_->signalOnClick.AddListener(bind(this, &CoinsPacksPopUp::showAllOffers));
    scrollViewStateLayout_.setState(ScrollViewState::NoScrollView);
    PaymentsManager& payments = PaymentsManager::Instance();
    popUpVariant_ = static_cast<PaymentsManager::CoinsPopUpVariant>(payments.getPurchasesLevel());
    Delegate<CoinsPurchasePtr> onClick = bind(this, &CoinsPacksPopUp::onRowClick);
    showRows(coinsRowsNoScrollView_, payments.getSelectedCoinsList(), onClick);
    showRows(coinspacksRowsNoScrollView_, payments.getSelectedCoinsPacksList(), onClick);
}

void CoinsPacksPopUp::showAllOffers() {
    scrollViewStateLayout_.setState(ScrollViewState::ScrollView);
    popUpVariant_ = PaymentsManager::CoinsPopUpVariant::FullList;
    Delegate<CoinsPurchasePtr> onClick = bind(this, &CoinsPacksPopUp::onRowClick);
    showRows(coinsRowsScrollView_, PaymentsManager::Instance().getCoinsList(), onClick);
    showRows(coinspacksRowsScrollView_, PaymentsManager::Instance().getCoinsPacksList(), onClick);
}

void CoinsPacksPopUp::onRowClick(CoinsPurchasePtr purchase) {
    answer([&] { choice_(purchase, popUpVariant_); });
}

} // namespace game
