#include "engine/values/log.h"
#include "engine/values/random.h"
#include "level_on_screen.h"

#include <gmock/gmock.h>

#include <cstdlib>

namespace game {
namespace {

// A board with holes and a portal.
constexpr std::string_view level = R"({
    "size": [9, 9], "score": [10, 20, 30], "moves": 50,
    "fruits": ["Green", "Yellow", "Violet", "Orange", "Red"], "portals": [[[2, 5], [4, 6]]],
    "table": [[1,1,1,1,1,1,1,1,1], [1,1,1,1,1,1,1,1,1], [1,1,1,1,1,1,1,1,1], [1,0,1,1,1,1,1,1,1],
              [1,1,1,1,0,1,1,1,1], [1,1,1,1,1,1,1,1,1], [1,1,1,1,1,0,1,1,1], [1,1,1,1,1,1,1,1,1],
              [1,1,1,1,1,1,1,1,1]],
    "tasks": {"maxActive": 1, "list": [{"task": "AimFruits", "taskTag": "Red", "quantity": 9999}]}
})";

// What the player sees is always what the board holds. Random moves are played, and time runs as
// fast as it can.
//
//     MOVES=1000000 build/release/game_tests --gtest_filter='ViewAgreesTest.*'
class ViewAgreesTest : public LevelOnScreen {
public:
    int movesLeft = std::getenv("MOVES") ? std::atoi(std::getenv("MOVES")) : 300;

    void playLevel(std::uint64_t seed) {
        seedGlobalRandom(seed);
        SeededRandom chance(seed);
        LogCapture log;
        open(level);
        for (int move = 0; move < 25 && !HasFailure() && --movesLeft >= 0; ++move) {
            expectNoFaults(false);
            // Every other move begins while pieces still bounce.
            if (move % 2 == 0) {
                play(0.5f);
                expectNoFaults(true);
            }
            actAtRandom(chance);
        }
        if (HasFailure()) {
            ADD_FAILURE() << "seed " << seed;
            for (const LogCapture::Line& line : log.lines()) {
                std::puts(line.text.c_str());
            }
        }
        view->object().destroy();
        step(0);
    }

private:
    void expectNoFaults(bool isAtRest) {
        EXPECT_THAT(view->findFaults(isAtRest), testing::IsEmpty());
    }

    void actAtRandom(RandomSource& chance) {
        const Table& table = *game->algorithm->table;
        GameMoves moves = game->findMoves.moves;
        Point p(chance.below(table.width - 1), chance.below(table.height));
        int kind = chance.below(20);
        if (kind <= 1) {
            game->boosters.useBooster(kind == 0 ? Booster::Stripes : Booster::Bomb);
            game->input.click(p);
            playToEnd();
        } else if (kind < 4 || moves.empty()) {
            swap(p, p + Point(1, 0));
        } else {
            const GameMove& move =
                moves[static_cast<std::size_t>(chance.below(static_cast<int>(moves.size())))];
            swap(move.swipe, move.to);
        }
    }
};

TEST_F(ViewAgreesTest, WithTheBoardAfterEachMove) {
    for (std::uint64_t seed = 1; movesLeft > 0 && !HasFailure(); ++seed) {
        playLevel(seed);
    }
}

} // namespace
} // namespace game
