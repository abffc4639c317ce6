#include "../support/board_game.h"

#include "match3/board/pieces/standart_ids.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

namespace match3 {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

// The pinks at the right keep a move possible.
const std::vector<std::string> board = {"g y v o b p", //
                                        "v o b g y p", //
                                        "b g y v o v", //
                                        "y r o b g p", //
                                        "r b r y v o"};
// Nothing falls in: the match leaves one piece.
const std::vector<std::string> lastPieces = {". . . .", //
                                             "r r b r"};

std::string levelWith(int moves, int reds) {
    return R"({"moves": )" + std::to_string(moves) +
           R"(, "tasks": {"maxActive": 1, "list": [
               {"task": "AimFruits", "taskTag": "Red", "quantity": )" +
           std::to_string(reds) + "}]}}";
}

// A game, opened, and what it tells the level scene.
struct HeardGame {
    explicit HeardGame(const std::vector<std::string>& rows, const std::string& level = "{}")
        : game(rows, {.level = level}) {
        ShuffleMatch3Core& core = *game.core;
        core.signalSwipe.AddListener([this] { heard.push_back("swipe"); });
        core.signalWin.AddListener([this] { heard.push_back("win"); });
        core.signalLose.AddListener([this] { heard.push_back("lose"); });
        core.signalLoseNoMoves.AddListener([this] { heard.push_back("no moves"); });
        core.signalBonusScoreAdded.AddListener([this] { heard.push_back("bonus"); });
        game.open();
    }

    int moves() const { return game.core->game_status->moves(); }

    BoardGame game;
    std::vector<std::string> heard;
};

TEST(TurnsTest, AMoveIsUsedWhenSomethingGoesOff) {
    HeardGame played(board);
    played.game.swap({3, 1}, {3, 2});
    EXPECT_EQ(played.moves(), 20);
    played.game.swap({1, 1}, {1, 0});
    EXPECT_EQ(played.moves(), 19);
    EXPECT_THAT(played.heard, ElementsAre("swipe", "swipe"));
    EXPECT_EQ(played.game.view.hintsShown, 3);
}

TEST(TurnsTest, ARefusedSwapMovesNothingEvenWhenPiecesFallIntoItsCells) {
    BoardGame game(board);
    game.open();
    game.table().getCell(0, 0)->fruit = nullptr;
    game.swap({0, 0}, {1, 0});
    EXPECT_EQ(game.picture()[4], "y b r y v o");
}

TEST(TurnsTest, TheLastMoveWinsWhenItCollectsTheLastAim) {
    HeardGame played(board, levelWith(1, 3));
    played.game.swap({1, 1}, {1, 0});
    EXPECT_THAT(played.heard, ElementsAre("swipe", "win"));
    EXPECT_FALSE(played.game.core->swipe.swipe({3, 1}, {3, 2}));
}

TEST(TurnsTest, AnAimThatAsksForNothingDoesNotDelayTheWin) {
    HeardGame played(board, R"({"moves": 1, "tasks": {"maxActive": 1, "list": [
        {"task": "AimFruits", "taskTag": "Red", "quantity": 3},
        {"task": "AimFruits", "taskTag": "Blue", "quantity": 0}]}})");
    played.game.swap({1, 1}, {1, 0});
    EXPECT_THAT(played.heard, ElementsAre("swipe", "win"));
}

TEST(TurnsTest, TheLevelIsLostWithoutMoves) {
    HeardGame played(board, levelWith(1, 4));
    played.game.swap({1, 1}, {1, 0});
    EXPECT_THAT(played.heard, ElementsAre("swipe", "lose"));
}

TEST(TurnsTest, AnActionHasOneEnd) {
    // The board has no further move, but the player has won on it.
    HeardGame won(lastPieces, levelWith(1, 3));
    won.game.swap({2, 0}, {3, 0});
    EXPECT_THAT(won.heard, ElementsAre("swipe", "win"));

    HeardGame stuck(lastPieces, levelWith(1, 4));
    stuck.game.swap({2, 0}, {3, 0});
    EXPECT_THAT(stuck.heard, ElementsAre("swipe", "no moves"));

    HeardGame stuckEarly(lastPieces, levelWith(9, 4));
    int hints = stuckEarly.game.view.hintsShown;
    stuckEarly.game.core->swipe.swipe({2, 0}, {3, 0});
    EXPECT_THAT(stuckEarly.heard, ElementsAre("swipe")) << "the player still watches his move";
    stuckEarly.game.view.finish();
    EXPECT_THAT(stuckEarly.heard, ElementsAre("swipe", "no moves"));
    EXPECT_EQ(stuckEarly.game.view.hintsShown, hints) << "there is no move to show";
    EXPECT_TRUE(stuckEarly.game.core->findMoves.moves.empty());
}

TEST(TurnsTest, TheBonusEndsTheLevelOnlyOnce) {
    HeardGame played(board, levelWith(5, 3));
    played.game.swap({1, 1}, {1, 0});
    played.game.core->gameRunner.addBonusScore();
    played.game.view.finish();
    EXPECT_THAT(played.heard, ElementsAre("swipe", "win", "bonus"));
}

TEST(TurnsTest, TheOpeningIsPlayedOnceAndCostsNothing) {
    HeardGame played(board);
    played.game.open();
    EXPECT_EQ(played.game.view.animations, 1);
    EXPECT_EQ(played.moves(), 20);
    EXPECT_THAT(played.heard, ElementsAre());
}

TEST(TurnsTest, AStartingBoosterGivesFiveMoves) {
    BoardGame game(board, {.startingBoosters = {Booster::Start_Moves5}});
    EXPECT_EQ(game.core->game_status->moves(), 25);
}

TEST(TurnsTest, TheGameMayGoBeforeItsView) {
    BoardGame game(board);
    game.core->gameRunner.startGame();
    game.core = nullptr;
    game.view.finish();
}

class Touch : public ShuffleMatch3Input {
public:
    void startTrackingTouch() override { told.push_back("start"); }
    void stopTrackingTouch() override { told.push_back("stop"); }
    void disableSwipe() override { told.push_back("no swipes"); }
    std::vector<std::string> told;
};

TEST(InputTest, ATapSelectsSwapsOrClears) {
    BoardGame game(board);
    game.open();
    Core_Input& input = game.core->input;
    PointPtr& selected = game.view.clickPoint;

    input.click({1, 1});
    EXPECT_EQ(selected, PointPtr({1, 1}));
    input.click({1, 1});
    EXPECT_EQ(selected, std::nullopt);

    input.click({1, 1});
    input.click({2, 2});
    EXPECT_EQ(selected, std::nullopt);
    EXPECT_EQ(game.view.animations, 1);

    input.click({1, 1});
    input.click({1, 0});
    EXPECT_EQ(selected, std::nullopt);
    EXPECT_EQ(game.view.animations, 2);
}

TEST(InputTest, WhereThereIsNoPieceNothingIsSelected) {
    BoardGame game({"p p v p", "b _ . v", "y v b o"});
    Core_Input& input = game.core->input;
    for (Point p : {Point(1, 1), Point(2, 1), Point(0, -1), Point(9, 9)}) {
        input.click(p);
        EXPECT_EQ(game.view.clickPoint, std::nullopt);
    }
}

TEST(InputTest, TheEndStopsTouchesAndMoreMovesBringThemBack) {
    Touch touch;
    BoardGame game(board, {.level = levelWith(1, 100)});
    game.core->algorithm->setUserInput(&touch);
    game.open();
    game.swap({1, 1}, {1, 0});
    EXPECT_THAT(touch.told, ElementsAre("stop"));
    int hints = game.view.hintsShown;
    game.core->gameRunner.addAdditionalMoves(5);
    EXPECT_THAT(touch.told, ElementsAre("stop", "start"));
    EXPECT_EQ(game.view.hintsShown, hints + 1);
}

struct Stock : BoosterStock {
    std::vector<Booster> taken;
    void decrementBooster(Booster booster) override { taken.push_back(booster); }
};

TEST(BoostersTest, AnArmedOneWaitsForATapOnTheBoard) {
    Stock stock;
    BoardGame game({"p p v p", "b y . v", "y v b o"});
    game.open();
    Core_Boosters& boosters = game.core->boosters;
    boosters.stock = &stock;
    std::vector<Booster> applied;
    boosters.signalOnBoosterApplied.AddListener([&](Booster b) { applied.push_back(b); });

    boosters.useBooster(Booster::Bomb);
    game.core->input.click({2, 1});
    game.core->input.click({7, 1});
    EXPECT_TRUE(boosters.hasNextBooster);
    EXPECT_THAT(stock.taken, ElementsAre());

    game.core->input.click({1, 1});
    EXPECT_FALSE(boosters.hasNextBooster);
    EXPECT_THAT(stock.taken, ElementsAre(Booster::Bomb));
    EXPECT_THAT(applied, ElementsAre(Booster::Bomb));
    EXPECT_EQ(game.core->game_status->moves(), 19);
}

TEST(BoostersTest, AMoveDisarms) {
    BoardGame game(board);
    game.open();
    game.core->boosters.useBooster(Booster::Bomb);
    game.swap({1, 1}, {1, 0});
    EXPECT_FALSE(game.core->boosters.hasNextBooster);
}

TEST(BoostersTest, AnOfferPutsItsPiecesOnTheBoard) {
    BoardGame game(board);
    game.open();
    game.core->boosters.applyFruitsOffer(
        {.offerFruitTypes = {OfferFruitType::Super, OfferFruitType::Bomb}, .placeNearby = true});
    game.view.finish();
    std::vector<int> special;
    game.table().forEach([&](const Cell* cell, Point) {
        if (cell->fruit->type != FruitType::Normal) {
            special.push_back(cell->fruit->type);
        }
    });
    EXPECT_THAT(special, UnorderedElementsAre(StandartFruitType::Super, StandartFruitType::Bomb));
    EXPECT_EQ(game.core->game_status->moves(), 20);
}

TEST(BoostersTest, EveryCellOfTheBoardIsEligible) {
    BoardGame game({"p . v", "b y _"});
    EXPECT_THAT(game.core->boosters.getPointsEligibleForBooster(),
                ElementsAre(Point(0, 0), Point(0, 1), Point(1, 0), Point(2, 0), Point(2, 1)));
}

} // namespace
} // namespace match3
