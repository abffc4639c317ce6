#include "../support/board_game.h"

#include "match3/board/pieces/detonate_info.h"
#include "match3/board/pieces/standart_ids.h"

#include <gtest/gtest.h>

#include <cmath>
#include <set>

namespace match3 {
namespace {

int countOf(const BoardGame& game, int type) {
    int count = 0;
    game.table().forEach(
        [&](const Cell* cell, Point) { count += cell->fruit && cell->fruit->type == type; });
    return count;
}

std::vector<const StateChange*> recordsOf(const BoardGame& game, int state) {
    std::vector<const StateChange*> found;
    for (const Shared<StateChange>& record : game.view.records) {
        if (record->newState == state) {
            found.push_back(record);
        }
    }
    return found;
}

TEST(XFourTest, IsMadeFromASquareWhereTheSwapEnded) {
    BoardGame game({"y v o b g", //
                    "o b g y v", //
                    "g r y r o", //
                    "v r r b g", //
                    "b g v o y"});
    game.swap({3, 2}, {2, 2});
    const Fruit* made = game.table().getCell(2, 1)->fruit; // fell into the square's gap
    ASSERT_TRUE(made);
    EXPECT_EQ(made->type, StandartFruitType::XFour);
    EXPECT_EQ(made->color, StandartFruitColor::Red);
}

TEST(XFourTest, FliesToTheMostValuableCell) {
    // A line of the colour that the aim asks for is worth more than anything else here.
    BoardGame game({"y v o b r-", //
                    "o b g y v",  //
                    "g v y g o",  //
                    "g y gx b v", //
                    "b g v o y"});
    game.swap({1, 0}, {1, 1});
    auto flights = recordsOf(game, DefaultFruitStates::DetonateXFour);
    ASSERT_EQ(flights.size(), 1U);
    auto* flight = flights[0]->argumentAs<XFourDetonationInfo>();
    EXPECT_EQ(flight->flyTo, Point(4, 4));
    EXPECT_EQ(flight->flyTime, static_cast<int>(std::sqrt(13.0F) * 220));
    EXPECT_EQ(flights[0]->duration, flight->flyTime + 180);
}

TEST(SuperFruitTest, SendsARayToEveryPieceOfTheColourItIsSwappedWith) {
    BoardGame game({"r v o b g", //
                    "o b g y v", //
                    "g v S r o", //
                    "v y o b g", //
                    "b g v o r"});
    game.swap({2, 2}, {3, 2});
    std::set<std::pair<int, int>> hit;
    for (const StateChange* ray : recordsOf(game, DefaultFruitStates::DetonateFromSuperRay)) {
        hit.emplace(ray->point.x, ray->point.y);
    }
    EXPECT_EQ(hit, (std::set<std::pair<int, int>>{{0, 4}, {2, 2}, {4, 0}}));
    EXPECT_EQ(countOf(game, StandartFruitType::Super), 0);
}

// The pieces that a swap with a line or a bomb makes wait for their row's turn. On a board taller
// than wide the upper rows once counted from below zero and stayed for ever.
TEST(SuperFruitTest, LeavesNoPieceWaitingOnATallBoard) {
    for (std::string partner : {"r-", "r*"}) {
        BoardGame game({"r v o", "o r g", "g v r", "r y o", "b r v", "y o r", //
                        "r v o", "o r g", "g v r", "S " + partner + " o"});
        game.swap({0, 0}, {1, 0});
        EXPECT_GE(recordsOf(game, DefaultFruitStates::DetonateSuperReplace).size(), 8U);
        game.table().forEach([](const Cell* cell, Point p) {
            EXPECT_TRUE(!cell->fruit || cell->fruit->delayedDetonation == 0) << p.ToString();
        });
    }
}

TEST(BonusScoreTest, TurnsTheMovesLeftIntoSpecialPiecesThatGoOff) {
    BoardGame game({"y v o b g",  //
                    "o b* g y v", //
                    "g v r y o",  //
                    "v r y r g",  //
                    "b g v o y"},
                   {.level = R"({"moves": 4, "tasks": {"maxActive": 1, "list":
                       [{"task": "AimFruits", "taskTag": "Red", "quantity": 3}]},
                       "fruits": ["Green", "Yellow", "Violet", "Orange", "Red", "Blue", "Pink",
                                  "Green", "Yellow"]})"});
    game.open();
    int won = 0;
    game.core->signalWin.AddListener([&] { ++won; });
    game.swap({2, 2}, {2, 1});
    EXPECT_EQ(won, 1);
    int movesLeft = game.core->game_status->moves();

    game.core->gameRunner.addBonusScore();
    EXPECT_EQ(recordsOf(game, DefaultFruitStates::PlaceBonusFruit).size(),
              static_cast<std::size_t>(movesLeft));
    EXPECT_EQ(countOf(game, StandartFruitType::Line) + countOf(game, StandartFruitType::Bomb), 0);
    EXPECT_GE(game.core->game_status->score(), 50);
}

TEST(StartingBoostersTest, PutTheirPiecesOnTheBoardAfterTheOpening) {
    BoardGame game({"? ? ? ? ?", "? ? ? ? ?", "? ? ? ? ?", "? ? ? ? ?"},
                   {.startingBoosters = {Booster::Start_BombStripe, Booster::Start_Super}});
    game.open();
    EXPECT_EQ(countOf(game, StandartFruitType::Bomb), 1);
    EXPECT_EQ(countOf(game, StandartFruitType::Line), 1);
    EXPECT_EQ(countOf(game, StandartFruitType::Super), 1);
}

} // namespace
} // namespace match3
