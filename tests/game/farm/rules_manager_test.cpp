#include "game/farm/rules_manager.h"

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "framework/texts/localisation_csv.h"
#include "game/farm/builder_config.h"
#include "game/farm/fields/field_state.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <set>

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class RulesManagerTest : public EngineTest {
public:
    const Rules& rules() { return RulesManager::Instance().rules(); }
};

TEST_F(RulesManagerTest, ReadsThePricesThatAreShipped) {
    RulesManager::getLoadingTask()->startSync();

    const CrystalsPricelist& list = rules().crystalsPrices;
    ASSERT_FALSE(list.prices.empty());
    for (std::size_t i = 1; i < list.prices.size(); ++i) {
        EXPECT_LT(list.prices[i - 1].time, list.prices[i].time);
        EXPECT_LE(list.prices[i - 1].price, list.prices[i].price);
    }
    EXPECT_GT(list.additionalHour, 0);
}

// A new product is a row of the rules, its name in all languages, and its pictures.
TEST_F(RulesManagerTest, EveryProductHasItsPicturesAndANameInAllLanguages) {
    std::set<std::string> translated;
    for (const auto& row :
         LocalisationCsv::parse(platform().resources->read("localisation.csv").value())) {
        translated.insert(row.front());
    }
    std::vector<std::string> missing;
    auto check = [&](const std::string& name, std::string_view what, bool isThere) {
        if (!isThere) {
            missing.push_back(name + ": " + std::string(what));
        }
    };
    ASSERT_TRUE(rules().isUsable());
    for (const BarnProduct& product : rules().barnProducts) {
        check(product.idName, "translation", translated.contains(product.idName));
        check(product.idName, "picture", BuilderConfig::icon(product) != nullptr);
        for (auto phase :
             {FieldGrowingPhase::Tiny, FieldGrowingPhase::Medium, FieldGrowingPhase::Finished}) {
            check(product.idName, "picture on the field",
                  product.type != BarnProductType::Crop ||
                      BuilderConfig::growStageSprite(product, phase));
        }
        BuilderConfig::Animal animal = BuilderConfig::animal(product);
        check(product.idName, "animal",
              product.type != BarnProductType::AnimalHouseProduct ||
                  (animal.animalHungryClip.isValid() && animal.animalProducingClip.isValid() &&
                   animal.animalFinishedClip.isValid() && animal.animalBuy));
    }
    for (const FactoryInfo& factory : rules().factories) {
        check(factory.idName, "translation", translated.contains(factory.idName));
    }
    for (const AnimalHouseInfo& house : rules().animalHouses) {
        check(house.idName, "translation", translated.contains(house.idName));
    }
    EXPECT_THAT(missing, IsEmpty());
}

// What lessons and the player's record rely on.
TEST_F(RulesManagerTest, TheFirstCropAndTheBuildingsAreWhereTheyAreLookedFor) {
    const BarnProduct& wheat = rules().barnProducts.front();
    EXPECT_EQ(wheat.id, BarnProductId::Wheat);
    EXPECT_EQ(wheat.type, BarnProductType::Crop);
    EXPECT_EQ(wheat.productionPrice, 0);
    EXPECT_LE(wheat.productionTime, 5 * 60'000);
    EXPECT_THAT(rules().farmLevels.front().unlockFields, testing::Contains(0));
    for (std::size_t i = 0; i < rules().farmLevels.size(); ++i) {
        EXPECT_EQ(rules().farmLevels[i].level, static_cast<int>(i + 1));
    }
    for (std::size_t i = 0; i < rules().factories.size(); ++i) {
        EXPECT_EQ(rules().factories[i].id, static_cast<int>(i));
    }
    for (std::size_t i = 0; i < rules().animalHouses.size(); ++i) {
        EXPECT_EQ(rules().animalHouses[i].id, static_cast<int>(i));
    }
    for (const BarnCapacityInfo& barn : rules().barnCapacityLevels) {
        EXPECT_EQ(barn.tools.size(), 2u) << "as many as its pop-up has rows";
    }
}

TEST_F(RulesManagerTest, EachLevelHasTheOrdersThatBeganLast) {
    auto read = JSONObject::read<Rules>(JSONObject(R"({
        "farmLevel": [{"level": 1}, {"level": 5}],
        "orders": [{"maxItems": 1}, {"minLevel": 3, "maxItems": 2}, {"minLevel": 3, "maxItems": 3}]})"));
    std::vector<int> items;
    for (int level = 0; level <= 5; ++level) {
        items.push_back(read.getOrderLevelRule(level)->maxItems);
    }
    EXPECT_THAT(items, ElementsAre(1, 1, 1, 2, 3, 3));
    EXPECT_EQ(read.getOrderLevelRule(6), nullptr);
}

TEST_F(RulesManagerTest, OnlyTheNextPlaceIsForSale) {
    PlacesForSale shelves{.free = 2, .prices = {10, 20}};
    struct Case {
        int place, bought;
        std::optional<int> price;
    };
    for (const auto& [place, bought, price] : std::initializer_list<Case>{
             {1, 0, {}}, {2, 0, 10}, {3, 0, {}}, {2, 1, {}}, {3, 1, 20}, {4, 2, {}}, {1, -1, {}}}) {
        EXPECT_EQ(shelves.price(place, bought), price) << place << " after " << bought;
    }
}

TEST_F(RulesManagerTest, DamagedRulesAreLoggedOnceAndGiveNone) {
    for (const char* text : {"{", "{}", R"({"farmLevel": [{"level": 1}]})",
                             R"({"barnProducts": [{"time": "soon"}]})"}) {
        LogCapture log;
        platform().resources->replace("rules.json", text);
        RulesManager::removeInstance();
        RulesManager::getLoadingTask()->startSync();
        std::size_t lines = log.lines().size();
        EXPECT_GT(lines, 0u) << text;
        EXPECT_FALSE(rules().isUsable());
        EXPECT_EQ(rules().getProductInfo(1), nullptr);
        EXPECT_EQ(log.lines().size(), lines) << text;
    }
}

} // namespace
