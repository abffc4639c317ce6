/*
 * Builds the catalogue of what is sold for real money and picks from it by what the player has
 * paid so far. init passes each id through add or addFixed, which fill three maps under that id:
 * the product, its confirmation and, for coins, crystals and packs, a shop row. The lists look
 * rows up there and leave out ids without one, so init has to run first. Counts and checks are
 * worked out anew from the current player's payment history at each call, so they need no update
 * after a payment.
 */
#include "game/shops/payments_manager.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "framework/storage/key_value.h"
#include "game/player/api.h"
#include "game/player/game_config.h"
#include "game/player/game_story.h"
#include "game/player/level_effort.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"
#include "game/shops/pricelist_manager.h"

#include <algorithm>
#include <numeric>

namespace game {

namespace {

constexpr const char* STORAGE_PLUS5MOVES_BOUGHT_KEY = "loselevelpopup.bought.plus5";
constexpr const char* STORAGE_LOSELEVEL_PLUS5MOVES_TUTORIAL_KEY =
    "loselevelpopup.state.plus5tutorial";

constexpr int LAST_TRANSACTIONS_TO_CHECK = 3;

// What the short shop shows, by purchase level.
struct SelectedRows {
    std::vector<std::string_view> coins;
    std::vector<std::string_view> packs;
};
// Indexed by getPurchasesLevel, so there must be a row for each level from 0 to 3, in that order.
const SelectedRows selectedRows[] = {
    {{"coins_10", "coins_55", "coins_110"}, {"coinspack_2", "coinspack_7"}},
    {{"coins_10", "coins_55", "coins_250"}, {"coinspack_7", "coinspack_16"}},
    {{"coins_55", "coins_110", "coins_510"}, {"coinspack_16", "coinspack_32"}},
    {{"coins_250", "coins_510", "coins_1300"}, {"coinspack_32", "coinspack_100"}},
};

// Has to stay a reference: callers take begin and end from separate calls, and both must belong to
// one vector.
const std::vector<int>& payments() { return Api::Instance().currentPlayer().paymentHistory; }

const Purchase* priceOf(std::string_view id) {
    return PricelistManager::Instance().pricelist().getPaymentPurchaseById(id);
}

PaymentConfirmationInfo coinsConfirmation(int coins) {
    return {.icon = PaymentConfirmationInfo::Icon::Coins,
            .quantity = coins,
            .successLabel = "+{added_count} coins",
            .failLabel = "+0"};
}

// Takes the first match in table order, not the cheapest, so a table must rise in price for this
// to be the next step up. A price equal to `dollars` doesn't count: after a highest payment of 10,
// an entry at 10 is passed over. Null if nothing is dearer or the price list lacks the id.
template <class Infos> const Purchase* firstAbove(const Infos& infos, int dollars) {
    auto found =
        std::ranges::find_if(infos, [&](const auto& info) { return info.price > dollars; });
    return found == infos.end() ? nullptr : priceOf(found->id);
}

} // namespace

PaymentConfirmationInfo CoinsPurchase::confirmationInfo() const {
    PaymentConfirmationInfo info = coinsConfirmation(quantity);
    if (type == Type::Crystals) {
        info.icon = PaymentConfirmationInfo::Icon::Crystals;
        info.successLabel = "+{added_count} crystals";
    }
    info.besides.boosters = boosters;
    info.besides.unlimitedLivesTime = unlimitedLivesTime;
    return info;
}

void PaymentsManager::init() {
    for (std::string_view id : ProductId::InApps_Coins) {
        add(id, PaymentCategory::Coins);
    }
    for (std::string_view id : ProductId::InApps_Crystals) {
        add(id, PaymentCategory::Crystals);
    }
    for (const ProductId::CoinsPack& pack : ProductId::InApps_CoinsPacks) {
        add(pack.id, PaymentCategory::CoinsPack);
    }
    for (const ProductId::SalePurchaseInfo& sale : ProductId::weekendInfos) {
        add(sale.id, PaymentCategory::WeekendSale);
    }
    for (const ProductId::SalePurchaseInfo& sale : ProductId::averageCheckInfos) {
        add(sale.id, PaymentCategory::AverageCheck);
    }
    for (const ProductId::SalePurchaseInfo& sale : ProductId::higherCheckInfos) {
        add(sale.id, PaymentCategory::HigherCheck);
    }
    // These prices are in cents, so 599 is 5.99. An id missing from the price list is still put up
    // for sale, with a confirmation of 0 coins.
    addFixed(ProductId::InApp_StarterPack, PaymentCategory::Transaction_1, 599);
    addFixed(ProductId::InApp_SalePack, PaymentCategory::SeasonalSale, 599);
    addFixed(ProductId::InApp_PromoSale, PaymentCategory::Transaction_1, 99);
    addFixed(ProductId::InApp_PiggyBank, PaymentCategory::Coins, 599);
    // Has to follow addFixed, which puts in a new confirmation of the default type Confirm and
    // would undo this.
    confirmations_[ProductId::InApp_PiggyBank].confirmationType =
        PaymentConfirmationInfo::ConfirmationType::NoConfirm; // it has a pop-up of its own

    std::vector<std::string> ids;
    for (const auto& [id, product] : products_) {
        ids.push_back(id);
    }
    platform().store->registerProducts(GameConfig::StorePrefix, ids);
}

// A cent less than the dollars of the price list.
void PaymentsManager::add(std::string_view id, PaymentCategory category) {
    const Purchase* entry = priceOf(id);
    // Without a price the id gets into none of the three maps, and the getters give null for it.
    if (!entry || entry->price <= 0) {
        logError("InApp price missing in price list " + std::string(id));
        return;
    }
    // A price of 5 gives 5 * 100 - 1 = 499 cents, so 4.99. This also puts the product into
    // products_, from which the row below copies it.
    addFixed(id, category, entry->price * 100 - 1);

    std::optional<CoinsPurchase::Type> type;
    if (category == PaymentCategory::Coins) {
        type = CoinsPurchase::Type::Coins;
    } else if (category == PaymentCategory::Crystals) {
        type = CoinsPurchase::Type::Crystals;
    } else if (category == PaymentCategory::CoinsPack) {
        type = CoinsPurchase::Type::CoinsPack;
    }
    // Sales stop here: they have a product and a confirmation but no shop row, so getPurchase
    // gives null for them.
    if (!type) {
        return;
    }
    CoinsPurchase row{.type = *type, .product = products_.at(id)};
    row.quantity = type == CoinsPurchase::Type::Crystals ? entry->gift.crystals : entry->gift.coins;
    row.unlimitedLivesTime = entry->gift.unlimitedLivesTime;
    if (const ProductId::CoinsPack* pack = ProductId::coinsPackById(id)) {
        row.boosters = entry->gift.boosters;
        row.name = pack->name;
        row.iconId = pack->iconId;
    }
    // Replaces the confirmation from addFixed, which is worded for coins even when crystals are
    // sold. It has to be made before the row is moved away.
    confirmations_.set(id, row.confirmationInfo());
    coinsPurchases_.set(id, std::make_shared<CoinsPurchase>(std::move(row)));
}

void PaymentsManager::addFixed(std::string_view id, PaymentCategory category, int cents) {
    products_.set(id, {std::string(id), {.amount = Decimal(cents) / 100}, category});
    const Purchase* entry = priceOf(id);
    PaymentConfirmationInfo info = coinsConfirmation(entry ? entry->gift.coins : 0);
    if (entry) {
        info.besides = entry->gift;
        info.besides.coins = 0;
    }
    confirmations_.set(id, std::move(info));
}

const InAppProduct* PaymentsManager::getInAppProduct(std::string_view id) const {
    auto found = products_.find(id);
    return found == products_.end() ? nullptr : &found->second;
}

CoinsPurchasePtr PaymentsManager::getPurchase(std::string_view id) const {
    auto found = coinsPurchases_.find(id);
    return found == coinsPurchases_.end() ? nullptr : found->second;
}

const PaymentConfirmationInfo*
PaymentsManager::getConfirmationInfo(std::string_view productId) const {
    auto found = confirmations_.find(productId);
    return found == confirmations_.end() ? nullptr : &found->second;
}

CoinsPurchases PaymentsManager::getCoinsPurchasesList(const Ids& ids) const {
    CoinsPurchases rows;
    for (std::string_view id : ids) {
        if (CoinsPurchasePtr row = getPurchase(id)) {
            rows.push_back(std::move(row));
        }
    }
    return rows;
}

// The marks go by place after ids without a row are dropped. Of six rows the third is MostPopular
// and the fifth BestOffer; if the second id has no row, the marks fall on the fourth and sixth
// ids.
CoinsPurchases PaymentsManager::getPurchaseList(const Ids& ids) const {
    CoinsPurchases rows = getCoinsPurchasesList(ids);
    if (rows.size() > 2) {
        rows[2]->offer = CoinsPurchase::Offer::MostPopular;
    }
    if (rows.size() > 4) {
        rows[4]->offer = CoinsPurchase::Offer::BestOffer;
    }
    return rows;
}

CoinsPurchases PaymentsManager::getCoinsList() const {
    bool paysOften = getTransactionsCount() > 4;
    return getPurchaseList({paysOften ? ProductId::InApp_Coins2 : ProductId::InApp_Coins1,
                            ProductId::InApp_Coins5, ProductId::InApp_Coins10,
                            ProductId::InApp_Coins20, ProductId::InApp_Coins40,
                            ProductId::InApp_Coins100});
}

CoinsPurchases PaymentsManager::getCrystalsList() const {
    bool paysOften = getTransactionsCount() > 4;
    return getPurchaseList({paysOften ? ProductId::InApp_Crystals2 : ProductId::InApp_Crystals1,
                            ProductId::InApp_Crystals5, ProductId::InApp_Crystals10,
                            ProductId::InApp_Crystals20, ProductId::InApp_Crystals40,
                            ProductId::InApp_Crystals100});
}

CoinsPurchases PaymentsManager::getCoinsPacksList() const {
    Ids ids;
    for (const ProductId::CoinsPack& pack : ProductId::InApps_CoinsPacks) {
        ids.push_back(pack.id);
    }
    return getCoinsPurchasesList(ids);
}

CoinsPurchases PaymentsManager::getSelectedCoinsList() const {
    // Three payments of 5 give an average of 5 and so level 1, but the count of 3 brings coins_20
    // in place of coins_10.
    if (getPurchasesLevel() == 1 && getTransactionsCount() > 2) {
        return getCoinsPurchasesList({"coins_20", "coins_55", "coins_250"});
    }
    return getCoinsPurchasesList(selectedRows[getPurchasesLevel()].coins);
}

CoinsPurchases PaymentsManager::getSelectedCoinsPacksList() const {
    return getCoinsPurchasesList(selectedRows[getPurchasesLevel()].packs);
}

int PaymentsManager::getPurchasesLevel() const {
    float average = getAverageCheck();
    // One payment of 50 isn't enough for level 3 and gives 2; a second one of 10 makes the average
    // 30 and the level 3. As the average covers the last five payments, a level can fall again.
    if (average >= 20 && getTransactionsCount() >= 2) {
        return 3;
    }
    return average >= 7 ? 2 : hasMadeRealPayments() ? 1 : 0;
}

const Purchase* PaymentsManager::getAverageCheckPurchase() const {
    // At least four fifths of what the player pays in the mean.
    std::int64_t count = std::max(getTransactionsCount(), 1);
    for (const ProductId::SalePurchaseInfo& sale : ProductId::averageCheckInfos) {
        // Multiplied out to stay in whole numbers. Payments of 10 and 20 make a count of 2 and a
        // total of 30, so the price has to reach 12: 12 * 2 * 5 = 120 = 30 * 4. Without payments
        // the total is 0 and the first sale fits.
        if (sale.price * count * 5 >= std::int64_t(getTotalCheck()) * 4) {
            if (const Purchase* entry = priceOf(sale.id)) {
                return entry;
            }
            // The fitting sale isn't in the price list, so the last one is tried, not the next in
            // the table.
            break;
        }
    }
    return priceOf(ProductId::averageCheckInfos.back().id);
}

const Purchase* PaymentsManager::getHigherCheckPurchase() const {
    return firstAbove(ProductId::higherCheckInfos, getHighestCheck(LAST_TRANSACTIONS_TO_CHECK));
}

const Purchase* PaymentsManager::getWeekendSale() const {
    return firstAbove(ProductId::weekendInfos, getHighestCheck(LAST_TRANSACTIONS_TO_CHECK));
}

int PaymentsManager::getTransactionsCount() const { return static_cast<int>(payments().size()); }

int PaymentsManager::getTotalCheck() const {
    return std::accumulate(payments().begin(), payments().end(), 0);
}

float PaymentsManager::getAverageCheck() const {
    auto last = static_cast<std::ptrdiff_t>(std::min<std::size_t>(payments().size(), 5));
    return last == 0
               ? 0
               : static_cast<float>(std::accumulate(payments().end() - last, payments().end(), 0)) /
                     static_cast<float>(last);
}

int PaymentsManager::getHighestCheck(int lastTransactionsOnly) const {
    if (payments().empty()) {
        return 0;
    }
    // A history of 50, 5, 10, 5 gives 10 for the last 3 and 50 for 0. The count is capped so that
    // the range can't start before the history.
    int count = lastTransactionsOnly <= 0 ? getTransactionsCount()
                                          : std::min(lastTransactionsOnly, getTransactionsCount());
    return *std::max_element(payments().end() - count, payments().end());
}

void PaymentsManager::savePlayerBoughtPlus5Moves() {
    KeyValue::writeBool(STORAGE_PLUS5MOVES_BOUGHT_KEY, true);
}

void PaymentsManager::savePlayerPlus5MovesTutorial() {
    KeyValue::writeBool(STORAGE_LOSELEVEL_PLUS5MOVES_TUTORIAL_KEY, true);
}

// Stores nothing itself: whoever shows the tutorial has to call savePlayerPlus5MovesTutorial, or
// it could be shown again. A payment, either flag, too high a level or no loss yet on the next
// level rules it out.
bool PaymentsManager::canShowPlus5MovesTutorial() const {
    int level = LevelManager::Instance().playerNextLevel();
    return !hasMadeRealPayments() && level <= GameStory::MAX_LEVEL_FOR_PLUS5MOVES_TUTORIAL &&
           !KeyValue::readBool(STORAGE_PLUS5MOVES_BOUGHT_KEY) &&
           !KeyValue::readBool(STORAGE_LOSELEVEL_PLUS5MOVES_TUTORIAL_KEY) &&
           LevelEffort::Instance().getLosesOnCurrentLevel(level) > 0;
}

} // namespace game
