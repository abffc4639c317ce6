// The kinds of sales, from the most special to the one that can always come. A new one is one more
// constant in the list at the end.

#include "game/sales/sale_kinds.h"

#include "framework/time/time_utils.h"
#include "game/player/api.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"
#include "game/sales/sale_manager.h"
#include "game/shops/payments_manager.h"
#include "game/shops/pricelist_manager.h"

#include <algorithm>
#include <array>
#include <chrono>

namespace game {

namespace {

using namespace std::chrono;

// ---------------------------------------------------------------- who gets one

const Player& player() { return Api::Instance().currentPlayer(); }
int nextLevel() { return LevelManager::Instance().playerNextLevel(); }
bool hasPaid() { return PaymentsManager::Instance().hasMadeRealPayments(); }
std::int64_t sinceLastPurchase(std::int64_t now) { return now - player().lastPaymentDate; }

// Nobody is offered something right after he has bought, or right after the last offer. The weekend
// comes for everybody, and doesn't count.
bool isTimeForAnother(std::int64_t now) {
    std::int64_t last = SaleManager::timeOfTheLastSaleEnd("WeekendSale");
    return nextLevel() >= GameStory::ALLOW_SALE_NEXT_LEVEL &&
           (!hasPaid() || sinceLastPurchase(now) > TimeUtilsMS::hours(36)) &&
           (last == 0 || now - last >= TimeUtilsMS::hours(hasPaid() ? 46 : 22));
}

// ---------------------------------------------------------------- what it offers

std::optional<SaleOffer> offer(std::string_view id, std::string_view oldPriceId, int discount) {
    const InAppProduct* product = PaymentsManager::Instance().getInAppProduct(id);
    const InAppProduct* old = PaymentsManager::Instance().getInAppProduct(oldPriceId);
    return product ? std::optional(SaleOffer{product->id, old ? old->id : product->id, discount})
                   : std::nullopt;
}

// As the store names it now. It may have answered only after the sale began.
InAppPrice priceOf(std::string_view id) {
    const InAppProduct* product = PaymentsManager::Instance().getInAppProduct(id);
    return product ? product->price() : InAppPrice();
}

std::optional<SaleOffer> starterPack() {
    return offer(ProductId::InApp_StarterPack, "ac_sale_13", 50);
}

std::optional<SaleOffer> manyCoins() {
    return offer(ProductId::InApp_PromoSale, ProductId::InApp_Coins10, 90);
}

// What the same things would cost one by one: so much more, as a share of the price.
Decimal savedShare(std::string_view productId) {
    struct Saved {
        std::string_view id;
        const char* share;
    };
    constexpr std::array saved{
        Saved{"weekend_sale", "1.5075"},   Saved{"weekend_sale_2", "1.2024"},
        Saved{"weekend_sale_3", "1.0010"}, Saved{"weekend_sale_4", "1.0005"},
        Saved{"weekend_sale_5", "0.7502"}, Saved{"weekend_sale_6", "1.0001"}};
    auto found = std::ranges::find(saved, productId, &Saved::id);
    return found == saved.end() ? 1 : *Decimal::parse(found->share);
}

std::optional<SaleOffer> weekendPack() {
    const Purchase* purchase = PaymentsManager::Instance().getWeekendSale();
    std::optional<SaleOffer> made = purchase ? offer(purchase->id, purchase->id, 50) : std::nullopt;
    if (made) {
        made->oldPriceTimes = 1 + savedShare(made->purchaseId);
        made->discount = static_cast<int>((100 - 100 / made->oldPriceTimes).rounded(0).toDouble());
    }
    return made;
}

// Something dearer than usual soon after a purchase, and something usual again after a while. Who buys
// more often is given more time.
std::optional<SaleOffer> suitablePack() {
    PaymentsManager& payments = PaymentsManager::Instance();
    int purchases = payments.getTransactionsCount();
    std::int64_t soon = TimeUtilsMS::hours(purchases < 3 ? 60 : purchases < 10 ? 96 : 336);
    const Purchase* purchase = sinceLastPurchase(TimeUtilsMS::Now()) > soon
                                   ? payments.getAverageCheckPurchase()
                                   : payments.getHigherCheckPurchase();
    const ProductId::SalePurchaseInfo* info =
        purchase ? ProductId::checkInfoById(purchase->id) : nullptr;
    return info ? offer(info->id, info->oldPriceId, info->discount) : std::nullopt;
}

// ---------------------------------------------------------------- when it runs

std::int64_t at(year_month_day day, hours hour, minutes minute) {
    return TimeUtilsMS::getTime(LocalTime(local_days(day) + hour + minute));
}

bool isWeekend(std::int64_t now) {
    LocalTime time = TimeUtilsMS::getLocalTime(now);
    weekday day(floor<days>(time));
    auto hour = floor<hours>(time - floor<days>(time));
    return (day == Friday && hour >= 20h) || day == Saturday || (day == Sunday && hour < 22h);
}

std::int64_t endOfWeekend(std::int64_t start) {
    local_days today = floor<days>(TimeUtilsMS::getLocalTime(start));
    return at(year_month_day(today + (Sunday - weekday(today))), 22h, 0min);
}

// ----------------------------------------------------------------

const std::array sales{
    SaleInfo{.saleId = "Halloween",
             .title = "Halloween Sale",
             .iconTitle = "Sale",
             .saleButtonPrefabId = "HalloweenSale",
             .look = SaleTypeState::Halloween,
             .getOffer = weekendPack,
             .getStartCondition =
                 [](std::int64_t now) {
                     std::int64_t last = SaleManager::timeOfTheLastSaleEnd("Halloween");
                     return nextLevel() >= GameStory::WeekendSale_Sticker_MinNextLevel &&
                            now >= at(2019y / October / 26, 3h, 0min) &&
                            now <= at(2019y / November / 1, 23h, 50min) &&
                            (last == 0 || now - last >= TimeUtilsMS::hours(2));
                 },
             .getEndTime = [](std::int64_t) { return at(2019y / November / 2, 23h, 30min); },
             .sameSaleInterval = TimeUtilsMS::days(30)},

    SaleInfo{.saleId = "StarterPack",
             .title = "Starter Pack",
             .iconTitle = "Starter Pack",
             .saleButtonPrefabId = "SpecialSale",
             .look = SaleTypeState::StarterPack,
             .getOffer = starterPack,
             .getStartCondition =
                 [](std::int64_t now) {
                     return isTimeForAnother(now) &&
                            now - player().created < TimeUtilsMS::days(3) &&
                            PaymentsManager::Instance().getHighestCheck(3) < 6;
                 },
             .getEndTime = [](std::int64_t start) { return start + TimeUtilsMS::hours(6); },
             .sameSaleInterval = TimeUtilsMS::hours(72),
             .popUpInterval = TimeUtilsMS::hours(3)},

    SaleInfo{.saleId = "Discount90",
             .title = "Special Offer",
             .iconTitle = "Special Offer",
             .saleButtonPrefabId = "SpecialSale",
             .getOffer = manyCoins,
             .getStartCondition =
                 [](std::int64_t now) {
                     return isTimeForAnother(now) && !hasPaid() &&
                            now - player().created > TimeUtilsMS::days(10);
                 },
             .getEndTime = [](std::int64_t start) { return start + TimeUtilsMS::hours(1); },
             .popUpInterval = TimeUtilsMS::minutes(45)},

    SaleInfo{.saleId = "WeekendSale",
             .title = "Weekend Sale",
             .iconTitle = "Sale",
             .saleButtonPrefabId = "WeekendSale",
             .look = SaleTypeState::Weekend,
             .getOffer = weekendPack,
             .getStartCondition =
                 [](std::int64_t now) {
                     return nextLevel() >= GameStory::WeekendSale_Sticker_MinNextLevel &&
                            isWeekend(now);
                 },
             .getEndTime = endOfWeekend,
             .sameSaleInterval = TimeUtilsMS::hours(96)},

    SaleInfo{.saleId = "AutomaticPlannedSale",
             .title = "Limited offer",
             .iconTitle = "Limited offer",
             .saleButtonPrefabId = "SpecialSale",
             .look = SaleTypeState::StarterPack,
             .getOffer = suitablePack,
             .getStartCondition = isTimeForAnother,
             .getEndTime = [](std::int64_t start) { return start + TimeUtilsMS::hours(1); }},
};

} // namespace

InAppPrice SaleOffer::price() const { return priceOf(purchaseId); }

InAppPrice SaleOffer::oldPrice() const {
    InAppPrice price = priceOf(oldPriceId);
    price.amount = price.amount * oldPriceTimes;
    return price;
}

std::span<const SaleInfo> allSales() { return sales; }

} // namespace game
