#include "../../match3/features/support/mixed_level.h"
#include "engine/values/enum_names.h"
#include "engine/values/log.h"
#include "engine/values/random.h"
#include "level_on_screen.h"

#include <gmock/gmock.h>

#include <cstdlib>

namespace game {
namespace {

// What the player sees is always what the board holds. Random moves are played on random levels in
// which features meet that no level designer would bring together, and whose pieces fall one way after
// another; time runs as fast as it can.
//
//     MOVES=1000000 build/release/game_tests --gtest_filter='ViewAgreesTest.*'
//
// With SEED=1000000 it begins at another level, so that several processes can share the work.
class ViewAgreesTest : public LevelOnScreen {
public:
#ifdef NDEBUG
    static constexpr int usual = 20000;
#else
    static constexpr int usual = 300;
#endif
    const int moves = std::getenv("MOVES") ? std::atoi(std::getenv("MOVES")) : usual;
    const int firstSeed = std::getenv("SEED") ? std::atoi(std::getenv("SEED")) : 1;
    int movesLeft = moves;

    void playLevel(std::uint64_t seed) {
        seedGlobalRandom(seed);
        SeededRandom chance(seed);
        std::string level = MixedLevel::write(chance, MixedLevel::Plants::AsInRealLevels);
        level.pop_back();
        level += fmt::format(R"(, "direction": "{}"}})", enumName(TableDirection(seed % 4)));
        LogCapture log;
        open(level);
        view->isPlayerBusy = [] { return true; }; // so that no hint stands among the pieces
        for (int move = 0; move < 25 && !HasFailure() && --movesLeft >= 0; ++move) {
            expectNoFaults(false);
            // Every other move begins while pieces still bounce.
            if (move % 2 == 0) {
                play(0.5f);
                expectNoFaults(true);
            }
            actAtRandom(chance);
        }
        EXPECT_FALSE(log.has("was lost on its way"));
        if (HasFailure()) {
            ADD_FAILURE() << "seed " << seed << ": " << level;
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
            play(1.2f); // tractors drive on when nothing was in their way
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
    for (auto seed = static_cast<std::uint64_t>(firstSeed); movesLeft > 0 && !HasFailure();
         ++seed) {
        playLevel(seed);
    }
}

// Lines that passed a cell after its new piece was planned once let that piece fall before it had come.
TEST_F(ViewAgreesTest, AlsoWhereLinesPassPiecesThatAreStillToCome) {
    for (std::uint64_t seed : {2181U, 3070U}) {
        playLevel(seed);
    }
}

} // namespace
} // namespace game
