#include "engine/objects/object.h"
#include "engine/values/log.h"
#include "engine/values/random.h"
#include "game/devtools/solver/console_input.h"
#include "game/devtools/solver/console_solver.h"
#include "game/devtools/solver/solver_algorithm.h"
#include "game/devtools/solver/solver_api.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/match3_config.h"
#include "support/engine_test.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <set>

namespace game {
namespace {

// Seven columns of five colours, and red pieces to collect.
std::string levelWith(int redPieces, int moves = 20) {
    return fmt::format(R"({{"score": [1, 2, 3], "moves": {}, "size": [7, 3],
        "table": [[1,1,1,1,1,1,1], [1,1,1,1,1,1,1], [1,1,1,1,1,1,1]],
        "fruits": ["Green", "Yellow", "Violet", "Red"],
        "tasks": {{"list": [{{"task": "AimFruits", "taskTag": "Red", "quantity": {}}}]}}}})",
                       moves, redPieces);
}

class SolverTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        Match3Config::init();
        seedGlobalRandom(3);
    }
    LogCapture log_;
};

TEST_F(SolverTest, CountsTheMovesUpToTheWinningOne) {
    int moves = 0;
    Delegate<const GameMove&> count = [&](const GameMove&) { ++moves; };
    ConsoleSolver::getInput().signalMoveMade.AddListener(count);
    SolverLevelResult result = SolverApi::solveLevel(levelWith(12), LevelAssistanceType::None);
    EXPECT_TRUE(result.isWon());
    EXPECT_EQ(result.moves, moves);
    EXPECT_GT(moves, 0);
}

TEST_F(SolverTest, ALevelThatIsNotWonInAHundredMovesIsLost) {
    SolverLevelResult result = SolverApi::solveLevel(levelWith(5000), LevelAssistanceType::None);
    EXPECT_EQ(result.toJSON().ToString(), R"({"moves":200,"score":0})");
}

TEST_F(SolverTest, PlaysOneLevelAfterAnotherWithTheSameInput) {
    std::vector<SolverLevelResult> results;
    SolverApi::solverLevelMultiple(levelWith(12), LevelAssistanceType::None, 5,
                                   [&](const auto& all) { results = all; });
    play(1);
    ASSERT_EQ(results.size(), 5U);
    for (const SolverLevelResult& result : results) {
        EXPECT_TRUE(result.isWon());
    }
}

// A view that plays an action until the test says that it is over.
class SlowView : public AnimationInterface {
public:
    void setAnimationEndCallback(CallbackVoid callback) override { end_ = std::move(callback); }
    void finish() { end_(); }

private:
    CallbackVoid end_;
};

class WatchedSolverTest : public SolverTest {
protected:
    void open(const std::string& code) {
        game = ShuffleMatch3Core::createGame(
            *SolverApi::getLevelTask(code, LevelAssistanceType::None).level);
        ConsoleInput& input = ConsoleSolver::getInteractiveInput();
        input.signalMoveMade.AddListener([this](const GameMove&) { ++moves; });
        game->gameRunner.setAnimation(&view);
        game->algorithm->setUserInput(&input);
        game->startGame();
        game->gameRunner.startGame();
        input.startTrackingTouch(); // as a scene does that lets the player begin
    }
    std::shared_ptr<ShuffleMatch3Core> game;
    SlowView& view = Object::create("view").add<SlowView>();
    int moves = 0;
};

TEST_F(WatchedSolverTest, GoesOnWhenSomebodyBuysMoreMoves) {
    open(levelWith(1000, 1));
    for (int i = 0; i < 3; ++i) {
        view.finish();
        play(5);
    }
    EXPECT_EQ(moves, 1);
    game->gameRunner.addAdditionalMoves(5);
    play(2);
    EXPECT_EQ(moves, 2);
}

TEST_F(WatchedSolverTest, MovesAPauseAfterEachAnimation) {
    open(levelWith(1000));
    for (int turn = 0; turn < 3; ++turn) {
        view.finish();
        play(1.4F);
        EXPECT_EQ(moves, turn);
        play(0.2F);
        EXPECT_EQ(moves, turn + 1);
        play(5); // while the move is shown
        EXPECT_EQ(moves, turn + 1);
    }
}

TEST_F(SolverTest, KnowsTheLevelsOwnMoves) {
    ConsoleSolver solver(
        SolverApi::getLevelTask(levelWith(12, 7), LevelAssistanceType::None).level);
    SolverLevelResult result;
    result.moves = 7;
    EXPECT_TRUE(solver.isWonWithinMoves(result));
    result.moves = 8;
    EXPECT_FALSE(solver.isWonWithinMoves(result));
}

TEST_F(SolverTest, TakesARandomOneOfTheBetterMoves) {
    auto level = SolverApi::getLevelTask(levelWith(100), LevelAssistanceType::None).level;
    std::shared_ptr<ShuffleMatch3Core> core = ShuffleMatch3Core::createGame(*level);
    core->startGame();
    GameMoves& moves = core->findMoves.moves;
    moves.clear();
    for (int x = 0; x < 3; ++x) {
        GameMove move;
        move.swipe = {x, 0};
        move.to = {x, 1};
        moves.push_back(move);
    }
    // The first move is rated 1, the second 2, the third 3.
    float rating = 0;
    SolverAlgorithm algorithm([&](const SolverMoveStatistics&) { return rating += 1; }, 0.5F);
    std::set<int> taken;
    for (int i = 0; i < 50; ++i) {
        rating = 0;
        taken.insert(algorithm.getNextMove(*core)->swipe.x);
    }
    EXPECT_EQ(taken, (std::set<int>{1, 2}));
}

} // namespace
} // namespace game
