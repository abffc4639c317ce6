/*
 * Checks the prices of the shops from the list that holds them to the text and the offers that a
 * player sees. PricelistManager finds a price by its id and type, PaymentsManager makes products
 * and offers of those prices, and BoosterManager does so for boosters. The tests change what these
 * read, which is the server's list, the shipped list, the store or the payment history, and then
 * ask again. A replaced store or list has to be in place before payments().init() is called.
 */
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/enum_names.h"
#include "engine/values/log.h"
#include "game/boosters/booster_manager.h"
#include "game/shops/economy_fixture.h"
#include "game/shops/payments_manager.h"
#include "game/shops/pricelist_manager.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;
using Type = PricelistManager::Type;

class PricesTest : public EconomyTest {
protected:
    static PricelistManager& prices() { return PricelistManager::Instance(); }
    static PaymentsManager& payments() { return PaymentsManager::Instance(); }
    void pay(std::vector<int> dollars) {
        // The history is replaced and not added to, so each call describes a whole player.
        changePlayer([&](Player& changed) { changed.paymentHistory = dollars; });
    }
    static std::vector<std::string> idsOf(const CoinsPurchases& rows) {
        std::vector<std::string> ids;
        for (const CoinsPurchasePtr& row : rows) {
            ids.push_back(row->product.id);
        }
        return ids;
    }
};

TEST_F(PricesTest, TheServersPricesWinUntilTheGameIsUpdated) {
    LogCapture log;
    prices().saveNewPricelistFromBackend(
        JSONObject::read<PurchasesFromBackend>(JSONObject(R"({"payments": [
            {"id": "coins_10", "price": 3, "benefit": {"coins": 4000}},
            {"id": "coins_10", "price": 1}, {"price": 1}]})")));
    // The second coins_10 and the entry without an id are refused. The first coins_10 stays, which
    // is why the price is 3 and not 1.
    EXPECT_EQ(log.count("wrong purchase"), 2);
    auto check = [](int price) {
        EXPECT_EQ(prices().getPriceById("coins_10", Type::Payments), price);
        // The server sent payments only, so the inner price still comes from the shipped list. An
        // id is looked up within its type, and asking for it under the other one gives 0.
        EXPECT_EQ(prices().getPriceById("bomb_x1", Type::Inner), 900);
        EXPECT_EQ(prices().getPriceById("bomb_x1", Type::Payments), 0);
    };
    check(3);
    // The server's price outlives both a new login and a restart, so it must be stored and not
    // just held in memory.
    PricelistManager::relogin();
    check(3);
    restart();
    check(3);
    restart();
    // The new version is set before the prices are asked for again. The stored list then no longer
    // counts, and coins_10 costs 1 as shipped.
    platform().version = "1.1";
    check(1);
}

// Every product that the game names can be bought, at a price and for goods.
TEST_F(PricesTest, TheShippedListIsWhole) {
    LogCapture log;
    payments().init();
    EXPECT_TRUE(log.lines().empty());

    for (std::string_view id : ProductId::InApps_Coins) {
        int dollars = prices().getPriceById(id, Type::Payments);
        // No pack may give fewer coins for a dollar than CoinsBase: a price of 3 needs at least 3
        // times that number.
        EXPECT_GE(payments().getPurchase(id)->quantity, dollars * PaymentsManager::CoinsBase) << id;
    }
    for (std::string_view id : ProductId::InApps_Crystals) {
        EXPECT_GT(payments().getPurchase(id)->quantity, 0) << id;
    }
    for (const ProductId::CoinsPack& pack : ProductId::InApps_CoinsPacks) {
        CoinsPurchasePtr row = payments().getPurchase(pack.id);
        EXPECT_TRUE(row->quantity > 0 && !row->boosters.empty() && !row->name.empty()) << pack.id;
    }
    auto checkSales = [](const auto& sales) {
        for (const ProductId::SalePurchaseInfo& sale : sales) {
            // The price is written both in the code and in the list, and the two must agree. An
            // old price, where a sale has one, must belong to a product that exists.
            EXPECT_EQ(prices().getPriceById(sale.id, Type::Payments), sale.price) << sale.id;
            EXPECT_TRUE(sale.oldPriceId.empty() || payments().getInAppProduct(sale.oldPriceId));
            EXPECT_GT(payments().getConfirmationInfo(sale.id)->quantity, 0) << sale.id;
        }
    };
    checkSales(ProductId::higherCheckInfos);
    checkSales(ProductId::averageCheckInfos);
    checkSales(ProductId::weekendInfos);

    for (Booster booster : enumMembers<Booster>()) {
        std::vector<int> sizes;
        for (const BoosterPurchase& row : BoosterManager::Instance().getBoosterPrice(booster)) {
            sizes.push_back(row.boosterQuantity);
            EXPECT_GT(row.product.coinsPrice, 0);
            EXPECT_EQ(row.product.boosterBenefits.size(), 1u);
        }
        // The order counts as well as the sizes, since the rows are shown from the smallest pack
        // to the largest.
        EXPECT_THAT(sizes, ElementsAre(1, 3, 9, 18));
    }
    for (const InnerProduct& product :
         {ProductId_Inner::RefillLivesSmall(), ProductId_Inner::RefillLivesFull(),
          ProductId_Inner::AdditionalMoves(), ProductId_Inner::AdditionalMoves2(),
          ProductId_Inner::AdditionalMoves3(), ProductId_Inner::AdditionalMoves4(),
          ProductId_Inner::AdditionalMovesDiscount(),
          ProductId_Inner::AdditionalMovesNoLivesDiscount()}) {
        EXPECT_GT(product.coinsPrice, 0) << product.serverId;
    }
}

TEST_F(PricesTest, ShowsAnAmountAsItsCurrencyIsWritten) {
    // Halves go to the even neighbour: 1.125 becomes 1.12, 1234.5 becomes 1234 and 1235.5 becomes
    // 1236. An unknown currency is written as its code behind the amount, and an amount of 0 is
    // Free whatever the currency.
    for (const auto& [amount, currency, expected] :
         std::initializer_list<std::tuple<const char*, const char*, const char*>>{
             {"0.99", "USD", "$0.99"},
             {"99", "JPY", "¥99"},
             {"5.99", "EUR", "€5.99"},
             {"1.125", "BHD", "BD1.12"},
             {"149.5", "RUB", "149.5pyб"},
             {"1234.5", "HUF", "1234Ft"},
             {"1235.5", "HUF", "1236Ft"},
             {"5.99", "XYZ", "5.99XYZ"},
             {"0", "XYZ", "Free"},
         }) {
        // The outer brackets are needed, as the macro would take the comma within the braces for
        // the end of its first argument.
        EXPECT_EQ((InAppPrice{*Decimal::parse(amount), currency}.toString()), expected);
    }
    LogCapture log;
    EXPECT_EQ((InAppPrice{*Decimal::parse("5.99"), ""}.toString()), "$5.99");
    EXPECT_TRUE(log.has("5.99"));
}

TEST_F(PricesTest, TheStoreNamesWhatThePlayerPays) {
    // Stands for a store that answers late: it takes the products at once but finds none until
    // hasAnswered is set.
    struct YenStore final : Store {
        OrderedMap<std::string, Product> products;
        bool hasAnswered = false;
        void registerProducts(const std::string& prefix,
                              const std::vector<std::string>& ids) override {
            for (const std::string& id : ids) {
                products.set(id, {.storeId = prefix + id, .price = 700, .currency = "JPY"});
            }
        }
        const Product* findProduct(const std::string& id) override {
            return hasAnswered ? &products.at(id) : nullptr;
        }
    };
    auto store = std::make_shared<YenStore>();
    // The store must be there before init, which registers the products with it under the prefix
    // "tillowmere.".
    platform().store = store;
    payments().init();
    CoinsPurchasePtr row = payments().getPurchase("coins_55");
    EXPECT_EQ(store->products.at("coins_55").storeId, "tillowmere.coins_55");
    // Until the store answers, the price comes from the shipped list. The same row shows ¥700
    // afterwards, so it asks the store each time and keeps no copy of the first answer.
    EXPECT_EQ(row->product.price().toString(), "$4.99");
    store->hasAnswered = true;
    EXPECT_EQ(row->product.price().toString(), "¥700");
    EXPECT_FALSE(row->product.isPending());
    store->products.at("coins_55").isPending = true;
    EXPECT_TRUE(row->product.isPending());
}

TEST_F(PricesTest, TheShopSuitsWhatThePlayerHasPaid) {
    payments().init();
    struct Case {
        std::vector<int> paid;
        int level;
        const char* firstCoins;
        const char* average; // the offer for what he pays in the mean
        const char* higher;  // and for more
        const char* weekend;
    };
    // The mean of {3, 4, 50} is 19, which gives ac_sale_19. In the last case the mean still counts
    // the 100, with 103 / 4 = 25.75, while the higher and weekend offers are those of {1, 1, 1}:
    // three later payments have pushed it out. A nullptr means that there is no offer.
    for (const Case& c : std::initializer_list<Case>{
             {{}, 0, "coins_10", "ac_sale_2", "hc_sale_4", "weekend_sale"},
             {{1}, 1, "coins_10", "ac_sale_2", "hc_sale_4", "weekend_sale"},
             {{1, 1, 1}, 1, "coins_20", "ac_sale_2", "hc_sale_4", "weekend_sale"},
             {{10, 5}, 2, "coins_55", "ac_sale_7", "hc_sale_16", "weekend_sale_4"},
             {{3, 4, 50}, 2, "coins_55", "ac_sale_19", "hc_sale_70", "weekend_sale_6"},
             {{25}, 2, "coins_55", "ac_sale_27", "hc_sale_30", "weekend_sale_5"},
             {{20, 21}, 3, "coins_250", "ac_sale_19", "hc_sale_30", "weekend_sale_5"},
             {{1, 1, 1, 1, 1, 1, 30}, 1, "coins_20", "ac_sale_7", "hc_sale_70", "weekend_sale_5"},
             {{100}, 2, "coins_55", "ac_sale_27", nullptr, nullptr},
             {{100, 1, 1, 1}, 3, "coins_250", "ac_sale_27", "hc_sale_4", "weekend_sale"},
         }) {
        SCOPED_TRACE(testing::PrintToString(c.paid));
        pay(c.paid);
        EXPECT_EQ(payments().getPurchasesLevel(), c.level);
        // The count of payments matters too: {1} and {1, 1, 1} are both of level 1 but begin with
        // different packs.
        EXPECT_EQ(idsOf(payments().getSelectedCoinsList()).at(0), c.firstCoins);
        EXPECT_EQ(payments().getSelectedCoinsPacksList().size(), 2u);
        auto check = [](const Purchase* offer, const char* expected) {
            // A missing offer becomes "none" on both sides, so the two can be compared without
            // reading through a null pointer.
            EXPECT_EQ(offer ? offer->id : "none", expected ? expected : "none");
        };
        check(payments().getAverageCheckPurchase(), c.average);
        check(payments().getHigherCheckPurchase(), c.higher);
        check(payments().getWeekendSale(), c.weekend);
    }
}

TEST_F(PricesTest, WhatThePriceListLacksIsntForSale) {
    auto resources = std::make_shared<Resources>("nowhere");
    // Three kinds of gaps are tried: crystals_2 is absent, coins_10 has no price, and of the
    // boosters only the pack of three bombs is there.
    resources->replace("prices.json", R"({
        "inner": [{"id": "bomb_x3", "price": 30, "benefit": {"boosters": [{"id": 0, "q": 3}]}}],
        "payments": [{"id": "coins_55", "price": 5}, {"id": "coins_10"}]})");
    platform().resources = resources;
    LogCapture log;
    payments().init();
    EXPECT_TRUE(log.has("InApp price missing in price list crystals_2"));
    EXPECT_EQ(payments().getInAppProduct("coins_55")->price().toString(), "$4.99");
    // A product without a price isn't made at all, so it is missing from the list of coins as
    // well.
    EXPECT_EQ(payments().getInAppProduct("coins_10"), nullptr);
    EXPECT_THAT(idsOf(payments().getCoinsList()), ElementsAre("coins_55"));
    EXPECT_EQ(BoosterManager::Instance().getBoosterPrice(Booster::Bomb).size(), 1u);
    EXPECT_TRUE(BoosterManager::Instance().getBoosterPrice(Booster::Stripes).empty());
}

TEST_F(PricesTest, LargerPacksSaveMoreAndOneIsRecommended) {
    // The rows are fetched anew at each call, so they follow the payments made in between.
    auto rows = [] {
        std::vector<std::pair<int, bool>> found;
        for (const BoosterPurchase& row :
             BoosterManager::Instance().getBoosterPrice(Booster::Bomb)) {
            found.emplace_back(row.discount, row.isPopular);
        }
        return found;
    };
    // The packs hold 1, 3, 9 and 18 bombs. Someone who has paid nothing is advised to take the
    // second, a payment of 5 moves the advice to the third, and one of 100 to the last.
    EXPECT_THAT(rows(), ElementsAre(std::pair(0, false), std::pair(11, true), std::pair(20, false),
                                    std::pair(29, false)));
    pay({5});
    EXPECT_TRUE(rows()[2].second);
    pay({100});
    EXPECT_TRUE(rows()[3].second);
}

} // namespace
} // namespace game
