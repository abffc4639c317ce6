#pragma once

#include "framework/time/time_utils.h"
#include "game/farm/builder_manager.h"
#include "game/farm/growth/experience_manager.h"
#include "game/farm/rules_manager.h"
#include "game/shops/crystals_manager.h"
#include "game/shops/economy_fixture.h"

#include <string_view>

namespace game {

// A farm that produces, by a few rules of its own.
class FarmEconomyTest : public EconomyTest {
public:
    FarmEconomyTest() {
        RulesManager::Instance().setRules(JSONObject::read<Rules>(JSONObject(rules)));
        logInToFarm();
    }

    void logInToFarm() {
        CrystalsManager::Instance().init();
        ExperienceManager::Instance().init();
        BuilderManager::Instance().init();
    }

    static const BarnProduct& product(int id) {
        return *RulesManager::Instance().rules().getProductInfo(id);
    }
    int inBarn(int productId) { return player().builder.barn.getProductQuantity(productId); }

    // Fields 0 to 2, of which the last opens with level 2. Wheat costs nothing and corn 3 crystals;
    // both take two minutes. A barn of 5 grows to 8.
    static constexpr std::string_view rules = R"({
        "config": {"totalFields": 3, "initialBarnCapacity": 5},
        "farmLevel": [
            {"level": 1}, {"level": 2, "experience": 100, "crystals": 5, "unlockFields": [2]},
            {"level": 3, "experience": 250, "crystals": 7}, {"level": 4, "experience": 450}
        ],
        "barnProducts": [
            {"id": 1, "name": "Wheat", "type": 1, "time": 120000, "sellPrice": 2, "buyPrice": 3,
             "experience": 4, "minLevel": 1},
            {"id": 2, "name": "Corn", "type": 1, "time": 120000, "productionPrice": 3,
             "sellPrice": 4, "buyPrice": 6, "experience": 10, "minLevel": 1},
            {"id": 3, "name": "Tomato", "type": 1, "minLevel": 2},
            {"id": 4, "name": "Cabbage", "type": 1, "minLevel": 3},
            {"id": 5, "name": "Saw", "type": 2, "buyPrice": 20},
            {"id": 6, "name": "Brick", "type": 2, "buyPrice": 30},
            {"id": 7, "name": "Bean", "type": 1, "time": 1, "minLevel": 9},
            {"id": 8, "name": "Pea", "type": 1, "time": 120001, "minLevel": 9}
        ],
        "barnCapacity": [{"level": 1, "storage": 8, "tools": [{"id": 5, "quantity": 1},
                                                               {"id": 6, "quantity": 2}]}],
        "crystalsPrices": {"additionalHour": 4, "prices": [{"price": 2, "time": 300000}]}
    })";
};

} // namespace game
