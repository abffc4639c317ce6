#include "game/shops/coins_packs_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/ads/rewarded_ads.h"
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
    c.required("firstPurchaseLayout", &CoinsPacksPopUp::firstPurchaseLayout_);
    c.required("moreOffersButton", &CoinsPacksPopUp::moreOffersButton_);
    c.operation("onWatchVideoClick", &CoinsPacksPopUp::onWatchVideoClick);
}

void CoinsPacksPopUp::onStart() {
    setTitle(Translation::_("Farm Shop"));
    moreOffersButton_->signalOnClick.AddListener(bind(this, &CoinsPacksPopUp::showAllOffers));
    scrollViewStateLayout_.setState(ScrollViewState::NoScrollView);
    firstPurchaseLayout_.setState(RewardedAds::isRewardedVideoEnabled()
                                      ? FirstPurchaseMode::RewardedVideo
                                      : FirstPurchaseMode::Simple);
    PaymentsManager& payments = PaymentsManager::Instance();
    popUpVariant_ = static_cast<PaymentsManager::CoinsPopUpVariant>(payments.getPurchasesLevel());
    showOffers(coinsRowsNoScrollView_, payments.getSelectedCoinsList());
    showOffers(coinspacksRowsNoScrollView_, payments.getSelectedCoinsPacksList());
}

void CoinsPacksPopUp::showAllOffers() {
    scrollViewStateLayout_.setState(ScrollViewState::ScrollView);
    popUpVariant_ = PaymentsManager::CoinsPopUpVariant::FullList;
    showOffers(coinsRowsScrollView_, PaymentsManager::Instance().getCoinsList());
    showOffers(coinspacksRowsScrollView_, PaymentsManager::Instance().getCoinsPacksList());
}

void CoinsPacksPopUp::showOffers(const Rows& rows, const CoinsPurchases& offers) {
    showRows(rows, offers, [this](CoinsPurchasePtr purchase) {
        answer({std::move(purchase), popUpVariant_});
    });
}

} // namespace game
