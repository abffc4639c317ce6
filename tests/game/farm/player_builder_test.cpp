#include "game/farm/player_builder.h"

#include <gtest/gtest.h>

#include <limits>

namespace game {
namespace {

std::string rewritten(const char* key, const char* value) {
    JSONObject json(std::string("{\"") + key + "\":" + value + "}");
    return writeJson(JSONObject::read<PlayerBuilder>(json).toJSON().root()->at(key));
}

TEST(PlayerBuilder, WhatIsCutShortKeepsItsPlace) {
    struct Case {
        const char* key;
        const char* stored;
        const char* expected;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"fields", "[[0,0],[],[3,90000],7]", "[[0,0],[0,0],[3,90000],[0,0]]"},
             {"factories", "[[[1],[2]],[1,[2],[3],[4,5]]]",
              "[[[],[],[0,0],[0,0]],[[],[2],[0,0],[4,5]]]"},
             {"factories", "[[[],[],[0,0],[2147483647,-1]]]", "[[[],[],[0,0],[1000,0]]]"},
             {"animalHouses", "[[[1]],[0,[2]]]", "[[[],[0]],[[],[2]]]"},
             {"animalHouses", "[[[],[2147483647]]]", "[[[],[1000]]]"},
             {"orders", "[null,[],[[1,2]],[[1,2],[5],[0,4,30,12]]]",
              "[[],[],[[],[],[0,0,0,0]],[[1],[5],[0,4,30,12]]]"},
             {"orderReward", "[1,2]", "[]"},
             {"farmLevel", "-4", "1"},
             {"farmLevel", "2147483647", "1000"},
             {"barn", R"({"level":2147483647})", R"({"level":1000,"content":[]})"},
             {"barn", R"({"content":[[1,4],[2],[3,0],[1,6]]})", R"({"level":0,"content":[[1,6]]})"},
         }) {
        SCOPED_TRACE(c.stored);
        EXPECT_EQ(rewritten(c.key, c.stored), c.expected);
    }
}

TEST(PlayerBuilder, MakesThePlacesThatAreAskedFor) {
    PlayerBuilder farm;
    farm.getField(5)->product = 3;
    EXPECT_EQ(std::as_const(farm).getField(8)->product, 0);
    EXPECT_EQ(farm.fields.size(), 6u);
    farm.getAnimalHouse(0)->setAnimalTime(2, 77);
    EXPECT_EQ(farm.getAnimalHouse(0)->getAnimalTime(2), 77);
    EXPECT_EQ(farm.getAnimalHouse(0)->getAnimalTime(3), 0);

    EXPECT_EQ(farm.getOrder(3), nullptr);
    EXPECT_TRUE(farm.orders.empty());
    farm.setOrder(3, PlayerOrder());
    EXPECT_NE(farm.getOrder(3), nullptr);
    EXPECT_EQ(farm.getOrder(2), nullptr);
    farm.setOrder(3, std::nullopt);
    EXPECT_EQ(farm.getOrder(3), nullptr);

    for (int absurd : {-1, PlayerBuilder::MaxPlaces, std::numeric_limits<int>::max()}) {
        EXPECT_EQ(farm.getFactory(absurd), nullptr);
        farm.setOrder(absurd, PlayerOrder());
    }
    EXPECT_EQ(farm.orders.size(), 4u);
}

TEST(PlayerBarn, HoldsFromNothingToTheMost) {
    constexpr int most = std::numeric_limits<int>::max();
    PlayerBarn barn;
    barn.addProduct(1, 3);
    barn.addProduct(2, most);
    barn.addProduct(2, most);
    barn.addProduct(1, -5);
    EXPECT_EQ(barn.getBarnTotalQuantity(), 3 + std::int64_t(most));
    barn.subtractProduct(1, 10);
    barn.subtractProduct(2, -10);
    ASSERT_EQ(barn.getAllProducts().size(), 1u);
    EXPECT_EQ(barn.getProductQuantity(2), most);
}

} // namespace
} // namespace game
