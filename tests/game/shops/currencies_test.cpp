/*
 * Checks when changes of coins are announced and how a waiting time is turned into a price in
 * crystals. Coins are changed through the player or spent offline, and a listener writes down what
 * it hears; the price is read from the rules that are set at that moment.
 */
#include "game/farm/rules_manager.h"
#include "game/player/api_pending_actions.h"
#include "game/shops/coins_manager.h"
#include "game/shops/crystals_manager.h"
#include "game/shops/economy_fixture.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;

class CurrenciesTest : public EconomyTest {};

TEST_F(CurrenciesTest, ListenersHearOfChangesOnly) {
    CoinsManager& coins = CoinsManager::Instance();
    coins.init();
    std::vector<int> heard;
    Delegate<int> hear = [&](int quantity) { heard.push_back(quantity); };
    coins.signalOnCoinsUpdated.AddListener(hear);
    changePlayer([](Player& changed) { changed.coins = 100; });
    // The player is announced as changed here too, but the coins are still 100, so their listener
    // stays silent.
    changePlayer([](Player& changed) { changed.crystals = 5; });
    EXPECT_THAT(heard, ElementsAre(100));

    bool isSpent = false;
    coins.useCoinsOffline({RefererCategory::MapTasks, ""}, 30, [&](bool success) {
        isSpent = success;
        // The listener has heard 100 - 30 = 70 before the callback of the spending runs.
        EXPECT_EQ(heard.back(), 70);
    });
    EXPECT_TRUE(isSpent);
    EXPECT_EQ(ApiPendingActions::Instance().getPendingActions().size(), 1u);
}

TEST_F(CurrenciesTest, WhatTakesLongerCostsMoreCrystals) {
    RulesManager::Instance().setRules(Rules());
    EXPECT_EQ(CrystalsManager::getCrystalsQuantityByTime(1), std::nullopt) << "no rules, no price";
    Rules rules;
    rules.crystalsPrices = JSONObject::read<CrystalsPricelist>(
        JSONObject(R"({"additionalHour": 3, "prices": [{"price": 1, "time": 300000},
                                                       {"price": 5, "time": 3600000}]})"));
    RulesManager::Instance().setRules(std::move(rules));
    // A limit belongs to its own price: 300000 costs 1, and one more costs 5. Past the last entry
    // only full hours are added, so 7199999 still costs 5 and 7200000 costs 5 + 3 = 8.
    for (const auto& [milliseconds, crystals] : std::initializer_list<std::pair<int, int>>{
             {1, 1}, {300'000, 1}, {300'001, 5}, {3'600'000, 5}, {7'199'999, 5}, {7'200'000, 8}}) {
        EXPECT_EQ(CrystalsManager::getCrystalsQuantityByTime(milliseconds), crystals)
            << milliseconds;
    }
}

} // namespace
} // namespace game
