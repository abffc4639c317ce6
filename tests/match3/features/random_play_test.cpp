#include "engine/values/random.h"
#include "match3/board/core/board_check.h"
#include "support/feature_game.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace match3 {
namespace {

// Add each new feature to one of these.
struct Layer {
    const char* key;
    int most; // layers in a cell
};
constexpr Layer layers[] = {
    {"beton", 3},         {"jelly", 2},          {"grate", 2},
    {"shell", 2},         {"blackShell", 3},     {"gum", 2},
    {"honey", 1},         {"rock", 2},           {"blueBeton", 2},
    {"redBeton", 2},      {"chocolate", 2},      {"chocolateMaker", 1},
    {"tap", 10},          {"findUnderLayer", 2}, {"findUnderBigCover", 2},
    {"moveDownLayer", 1}, {"positiveFlying", 1}, {"negativeFlying", 1},
    {"fruitCreator2", 3}, {"fruitCreator5", 3},  {"colorEater1", 1},
    {"colorEater5", 1},   {"rollOut", 1},        {"rollOutCreator", 2},
};
constexpr const char* blocks[] = {"multiCake", "plate", "findUnderBig"}; // of 2 x 2 cells
constexpr const char* fruits[] = {"spiral",   "collect1",   "collect2",   "mysteryCell",
                                  "beeHoney", "chameleon1", "chameleon2", "chameleon3",
                                  "timer1",   "timer5"};
constexpr const char* others[] = {
    R"("findUnder": {"on_start": 3})",
    R"("moveDown1": {"on_start": 2, "max_on_table": 3})",
    R"("moveDown2": {"on_start": 0, "max_on_table": 2, "max_on_level": 5})",
};

constexpr int size = 8;

// A level that mixes a few features, as real ones do.
std::string randomLevel(RandomSource& random) {
    std::string level = R"("moves": 30)";
    auto isUsed = [&] { return random.below(4) == 0; };
    for (const Layer& layer : layers) {
        if (isUsed()) {
            level += fmt::format(R"(, "{}": [)", layer.key);
            for (int i = random.range(1, 8); i > 0; --i) {
                int x = random.below(size);
                int y = random.below(size);
                level += fmt::format("[[{}, {}], {}]{}", x, y, random.range(1, layer.most + 1),
                                     i > 1 ? ", " : "]");
            }
        }
    }
    for (const char* key : blocks) {
        if (isUsed()) {
            int x = random.below(size - 1);
            int y = random.range(1, size);
            level += fmt::format(R"(, "{}": [[[[{}, {}], [{}, {}], [{}, {}], [{}, {}]], 2]])", key,
                                 x, y, x + 1, y, x, y - 1, x + 1, y - 1);
        }
    }
    for (const char* key : fruits) {
        if (isUsed()) {
            level += fmt::format(R"(, "{}": {{"probability": 0.5, "on_start": true}})", key);
        }
    }
    for (const char* settings : others) {
        if (isUsed()) {
            level += fmt::format(", {}", settings);
        }
    }
    return "{" + level + "}";
}

// Plays a level to its end. Returns the boards that it went through.
std::string play(int seed, bool tryOutFirst) {
    seedGlobalRandom(static_cast<std::uint64_t>(seed));
    SeededRandom player;
    std::string level = randomLevel(player);
    SCOPED_TRACE(fmt::format("seed {}: {}", seed, level));

    FeatureGame game(std::vector<std::string>(size, "? ? ? ? ? ? ? ?"), level);
    ShuffleMatch3Core& core = *game.core;
    game.open();
    std::string boards = core.serializeTable();
    while (!core.gameRunner.isGameEnd()) {
        GameMoves moves = FindMoves(&core).getAllPosibleMoves(core.algorithm->table);
        if (moves.empty()) {
            break;
        }
        if (tryOutFirst) {
            for (const GameMove& move : moves) {
                core.solver.getMoveStatistics(move);
            }
        }
        const GameMove& move = moves[static_cast<std::size_t>(player.below(int(moves.size())))];
        game.swap(move.swipe, move.to);
        boards += core.serializeTable();
        std::string fault = findBoardFault(core);
        EXPECT_EQ(fault, "");
        if (!fault.empty()) {
            break;
        }
    }
    return boards;
}

TEST(RandomPlayTest, LeavesEveryBoardAtRest) {
    for (int seed = 1; seed <= 200; ++seed) {
        play(seed, false);
    }
}

TEST(RandomPlayTest, TryingMovesOutChangesNothing) {
    for (int seed = 1; seed <= 20; ++seed) {
        EXPECT_EQ(play(seed, false), play(seed, true)) << seed;
    }
}

} // namespace
} // namespace match3
