/*
 * Turns the gift of a purchase into a list of items and shows as many as there is room for. The
 * calls with an id store it, look the purchase up in the price list and end in the init that takes
 * a gift, which can also be called directly. Coins come first, then boosters, then unlimited
 * lives, so what doesn't fit is cut from the end.
 */
#include "game/scenes/widgets/sale_items_view.h"

#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"
#include "game/shops/pricelist_manager.h"

#include <algorithm>
#include <utility>

namespace game {

void SaleItemsView::describe(ComponentClass& c) {
    c.optional("ignoreCoins", &SaleItemsView::ignoreCoins_);
    c.required("purchaseCountStateLayout", &SaleItemsView::purchaseCountStateLayout_);
    c.required("purchaseItems", &SaleItemsView::purchaseItems_);
    c.optional("purchaseId", &SaleItemsView::purchaseId_);
    c.optional("coinsIcon", &SaleItemsView::coinsIcon_);
    c.optional("ulivesIcon", &SaleItemsView::ulivesIcon_);
}

void SaleItemsView::init(std::string purchaseId) {
    purchaseId_ = std::move(purchaseId);
    initDesign();
}

void SaleItemsView::init(std::string purchaseId, std::string coinsIcon, std::string ulivesIcon) {
    // Both icon names must be stored before the call below, which already builds the items from
    // them.
    coinsIcon_ = std::move(coinsIcon);
    ulivesIcon_ = std::move(ulivesIcon);
    init(std::move(purchaseId));
}

void SaleItemsView::initDesign() {
    if (const Purchase* purchase =
            PricelistManager::Instance().pricelist().getPaymentPurchaseById(purchaseId_)) {
        init(purchase->gift);
    } else {
        // The items on view stay as they were when the id is unknown.
        logError("No purchase for id: " + purchaseId_);
    }
}

void SaleItemsView::init(const BonusGift& gift) {
    std::vector<PopUpPurchaseItem::Item> items = getItemsList(gift);
    // Three limits hold: with six things, five item views and four states, four things are shown.
    std::size_t shown =
        std::min({items.size(), purchaseItems_.size(), enumMembers<PurchaseCountState>().size()});
    if (shown > 0) {
        // The states count from One = 1, so the number shown is the state itself. Zero has no
        // member, hence the check.
        purchaseCountStateLayout_.setState(static_cast<PurchaseCountState>(shown));
    }
    for (std::size_t i = 0; i < shown; ++i) {
        purchaseItems_[i]->init(items[i]);
    }
}

std::vector<PopUpPurchaseItem::Item> SaleItemsView::getItemsList(const BonusGift& gift) const {
    using State = PopUpPurchaseItem::PurchaseModeState;
    std::vector<PopUpPurchaseItem::Item> items;
    if (gift.coins > 0 && !ignoreCoins_) {
        items.push_back({State::Coins, gift.coins, {}, coinsIcon_});
    }
    for (const auto& [booster, count] : gift.boosters) {
        items.push_back({State::Booster, count, booster, {}});
    }
    if (gift.unlimitedLivesTime > 0) {
        items.push_back({State::Lives, gift.unlimitedLivesTime, {}, ulivesIcon_});
    }
    // A gift of coins alone, with ignoreCoins_ set, gives an empty list but is no mistake, so the
    // coins are checked as well.
    if (items.empty() && gift.coins == 0) {
        logError("No benefit for purchase with id: " + purchaseId_);
    }
    return items;
}

} // namespace game
