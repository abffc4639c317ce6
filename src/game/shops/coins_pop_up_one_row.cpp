#include "game/shops/coins_pop_up_one_row.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/assets/global_icon_storage.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/candy_label.h"

namespace game {

namespace {

void showBadge(const Ref<Object>& badge, const Ref<CandyLabel>& title, const std::string& text) {
    if (badge) {
        badge->setActive(!text.empty());
    }
    if (title) {
        title->setText(text);
    }
}

std::string offerText(CoinsPurchase::Offer offer) {
    switch (offer) {
    case CoinsPurchase::Offer::MostPopular:
        return Translation::_("Most Popular");
    case CoinsPurchase::Offer::BestOffer:
        return Translation::_("Best Value");
    case CoinsPurchase::Offer::None:
        break;
    }
    return "";
}

} // namespace

void PackBooster::describe(FieldList& f) {
    f.required("place", &PackBooster::place);
    f.required("icon", &PackBooster::icon);
    f.required("quantity", &PackBooster::quantity);
}

void CoinsPopUpOneRow::describe(ComponentClass& c) {
    c.required("coinsQuantity", &CoinsPopUpOneRow::coinsQuantity_);
    c.required("priceButton", &CoinsPopUpOneRow::priceButton_);
    c.optional("offerLabel", &CoinsPopUpOneRow::offerLabel_);
    c.optional("offerTitle", &CoinsPopUpOneRow::offerTitle_);
    c.optional("ulivesLabel", &CoinsPopUpOneRow::ulivesLabel_);
    c.optional("ulivesTitle", &CoinsPopUpOneRow::ulivesTitle_);
    c.optional("packName", &CoinsPopUpOneRow::packName_);
    c.optional("coinsPackIcon", &CoinsPopUpOneRow::coinsPackIcon_);
    c.optional("panelBoosters", &CoinsPopUpOneRow::panelBoosters_);
    c.optional("boostersGrid", &CoinsPopUpOneRow::boostersGrid_);
}

void CoinsPopUpOneRow::onWake() {
    priceButton_->signalOnClick.AddListener([this] {
        if (purchaseInfo_) {
            signalCoinsClick.Invoke(purchaseInfo_);
        }
    });
}

void CoinsPopUpOneRow::createRow(CoinsPurchasePtr purchase) {
    purchaseInfo_ = std::move(purchase);
    coinsQuantity_->setText(NumbersFormat::formatLongNumber(purchaseInfo_->quantity));
    showPrice();
    showBadge(offerLabel_, offerTitle_, offerText(purchaseInfo_->offer));
    showBadge(ulivesLabel_, ulivesTitle_,
              purchaseInfo_->unlimitedLivesTime > 0
                  ? TimeFormatMS::formatTimeSingleComponent(purchaseInfo_->unlimitedLivesTime)
                  : "");
    if (packName_ && !purchaseInfo_->name.empty()) {
        packName_->setText(Translation::_(purchaseInfo_->name));
    }
    if (coinsPackIcon_) {
        const std::string& pack = purchaseInfo_->iconId;
        coinsPackIcon_->setSprite(GlobalIconStorage::Instance().coinsStorage.getIcon(
            pack.empty() ? purchaseInfo_->product.id : pack));
    }
    showBoosters();
}

void CoinsPopUpOneRow::showPrice() {
    if (purchaseInfo_) {
        priceButton_->setButtonText(purchaseInfo_->product.price().toString());
    }
}

void CoinsPopUpOneRow::showBoosters() {
    auto booster = purchaseInfo_->boosters.begin();
    for (const PackBooster& item : panelBoosters_) {
        bool isUsed = booster != purchaseInfo_->boosters.end();
        item.place->setActive(isUsed);
        if (isUsed) {
            item.icon->setSprite(
                GlobalIconStorage::Instance().boosterIcons.getIcon(enumName(booster->first)));
            item.quantity->setText("×" + std::to_string(booster->second));
            ++booster;
        }
    }
    if (boostersGrid_) {
        boostersGrid_->reposition();
    }
}

void showRows(const std::vector<Ref<CoinsPopUpOneRow>>& rows, const CoinsPurchases& purchases,
              const Delegate<CoinsPurchasePtr>& onClick) {
    for (std::size_t i = 0; i < rows.size(); ++i) {
        rows[i]->object().setActive(i < purchases.size());
        if (i < purchases.size()) {
            rows[i]->createRow(purchases[i]);
            rows[i]->signalCoinsClick.RemoveListener(onClick);
            rows[i]->signalCoinsClick.AddListener(onClick);
        }
    }
}

} // namespace game
