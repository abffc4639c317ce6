/*
 * Checks how new pieces get their colours: the share of each colour under level assistance, and
 * the first fill of a board, which must not contain a match. The shares are ready once a game is
 * constructed, so those tests only build one and look. The fill depends on chance and is repeated
 * over many seeds, each set before its board is built.
 */
#include "../support/board_game.h"

#include "engine/values/log.h"
#include "engine/values/random.h"
#include "match3/board/core/board_check.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <string>
#include <vector>

namespace match3 {
namespace {

using testing::FloatNear;
using testing::UnorderedElementsAre;

// The names go into the JSON as they are, so the caller supplies the quotes and commas.
std::string withColours(const std::string& names) { return R"({"fruits": [)" + names + "]}"; }

struct Assisted {
    const char* name;
    LevelAssistanceType assistance;
    std::string colours;
    std::vector<float> probabilities; // in any order
    // How often "Wrong probability" is expected in the log; levels that leave it out expect none.
    int errors = 0;
};

std::ostream& operator<<(std::ostream& out, const Assisted& level) { return out << level.name; }

class AssistanceTest : public testing::TestWithParam<Assisted> {};

TEST_P(AssistanceTest, FavoursColours) {
    const Assisted& level = GetParam();
    // Has to exist before the game, since the shares are worked out, and complaints logged, while
    // the game is being constructed.
    LogCapture log;
    BoardGame game({"? ?", "? ?"},
                   {.level = withColours(level.colours), .assistance = level.assistance});
    std::vector<testing::Matcher<float>> expected;
    for (float probability : level.probabilities) {
        // The tolerance allows for shares written with rounded digits, such as 0.13333.
        expected.push_back(FloatNear(probability, 1e-4F));
    }
    EXPECT_THAT(game.core->fruitSpawn.probabilities, testing::UnorderedElementsAreArray(expected));
    EXPECT_EQ(log.count("Wrong probability"), level.errors);
}

const std::string five = R"("Green", "Yellow", "Violet", "Orange", "Red")";
const Assisted levels[] = {
    {"none", LevelAssistanceType::None, five, {0.2F, 0.2F, 0.2F, 0.2F, 0.2F}},
    {"one colour",
     LevelAssistanceType::Probability1Fruit20,
     five,
     {0.4F, 0.15F, 0.15F, 0.15F, 0.15F}},
    {"two colours",
     LevelAssistanceType::Probability2Fruit15,
     five,
     {0.3F, 0.3F, 0.13333F, 0.13333F, 0.13333F}},
    {"as many as there are",
     LevelAssistanceType::Probability2Fruit16,
     R"("Green", "Red")",
     {0.8F, 0.2F},
     1},
    {"a share that leaves nothing for the others",
     LevelAssistanceType::Probability1Fruit20,
     R"("Green", "Red")",
     {0.5F, 0.5F},
     1},
};
INSTANTIATE_TEST_SUITE_P(Levels, AssistanceTest, testing::ValuesIn(levels));

TEST(FruitSpawnTest, HardAssistanceAddsTheFirstMissingColour) {
    BoardGame game({"? ?"}, {.level = withColours(R"("Green", "Yellow", "Red")"),
                             .assistance = LevelAssistanceType::HardAssistAddFruit});
    // The level's colours keep their order, and 3, the lowest number not among 1, 2 and 5, is
    // appended.
    EXPECT_THAT(game.core->fruitSpawn.fruit_colors_int, testing::ElementsAre(1, 2, 5, 3));
}

TEST(FruitSpawnTest, TheFirstFillMatchesNothing) {
    for (unsigned seed = 1; seed <= 100; ++seed) {
        seedGlobalRandom(seed);
        // Only three colours on 81 cells: a fill that ignored its neighbours would nearly always
        // contain a match.
        BoardGame game(std::vector<std::string>(9, "? ? ? ? ? ? ? ? ?"),
                       {.level = withColours(R"("Green", "Yellow", "Red")")});
        EXPECT_EQ(findBoardFault(*game.core), "") << "seed " << seed;
    }
}

TEST(FruitSpawnTest, TheFirstFillMatchesNoPieceThatTheLevelPlaces) {
    for (unsigned seed = 1; seed <= 100; ++seed) {
        seedGlobalRandom(seed);
        // The given pieces leave gaps that one wrong colour would complete, such as a green at (1
        // 5) between two greens. The fill must look to both sides, not just at cells it has
        // already filled.
        BoardGame game({"g ? g ? y y ? ?", //
                        "? ? ? ? ? ? ? ?", //
                        "? r r ? ? g ? ?", //
                        "r ? ? r ? ? g ?", //
                        "r ? ? r ? ? ? ?", //
                        "? r r ? ? g g ?"});
        EXPECT_EQ(findBoardFault(*game.core), "") << "seed " << seed;
    }
}

TEST(FruitSpawnTest, AFeaturesPieceMustNotMatchEither) {
    BoardGame game({"_ _ _"});
    for (int x = 0; x < 3; ++x) {
        // Cells written as _ are meant to start empty. Clearing the flag lets the fill below reach
        // them.
        game.table().getCell(x, 0)->emptyStart = false;
    }
    // Offers colour 7 for every cell, and must be registered before the fill. The first two cells
    // take it; in the third it would complete a run, so another colour is expected there.
    game.core->fruitSpawn.addStartFruitCreator(
        [](Point) { return make<Fruit>(1, 7, FruitType::Normal, FruitLineDirection::None); });
    game.core->fruitSpawn.fillTableOnStart();
    EXPECT_THAT(game.picture(), testing::ElementsAre(testing::StartsWith("p p ")));
    EXPECT_NE(game.table().getCell(2, 0)->fruit->color, 7);
}

TEST(FruitSpawnTest, WritesTheBoardAsText) {
    // Empty cells are left out of the text, so only the bottom row appears. A normal piece has
    // just its colour, a special one also its type and direction.
    BoardGame game({"_ _", "g r|"});
    EXPECT_EQ(game.core->serializeTable(),
              R"([[[0,0],["Green"]],[[1,0],["Red","Line","Vertical"]]])");
}

} // namespace
} // namespace match3
