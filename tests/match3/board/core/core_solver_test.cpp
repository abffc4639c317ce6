/*
 * Checks that the solver foretells the result of a move and leaves no trace in the real game. The
 * first test compares the board, the moves and the animation target around one trial. The second
 * plays a whole game twice from the same seed, once with trials before each swap, so that even a
 * hidden trace would show up as a different board.
 */
#include "../support/board_game.h"

#include "engine/values/random.h"
#include "match3/board/pieces/standart_ids.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace match3 {
namespace {

TEST(CoreSolverTest, TellsWhatAMoveWouldAchieveWithoutPlayingIt) {
    BoardGame game({"y v o b g", //
                    "o b g y v", //
                    "g v r y o", //
                    "r r y r g", //
                    "b g v o y"});
    game.open();
    std::vector<std::string> before = game.picture();
    // The red piece at (2 2) drops into the row r r _ r, giving four in a row: one line piece is
    // created and four reds count for the aim.
    SolverMoveStatistics stats = game.core->solver.getMoveStatistics({{2, 2}, {2, 1}});
    EXPECT_EQ(stats.fruitCreated[StandartFruitType::Line], 1);
    ASSERT_EQ(stats.aimStats.size(), 1U);
    EXPECT_EQ(stats.aimStats[0].collectedByMove, 4);
    EXPECT_EQ(game.picture(), before);
    EXPECT_EQ(game.core->game_status->moves(), 20);
    EXPECT_EQ(game.core->algorithm->animation.get(), &game.view);
}

// Plays a game by always taking the middle one of the possible moves; returns all boards.
std::string playedGame(bool tryMovesFirst) {
    // Seeded before the board is built, because its ? cells are filled at random. Both games
    // therefore start alike.
    seedGlobalRandom(7);
    BoardGame game({"? ? ? ? ? ? ?", "? ? ? ? ? ? ?", "? ? ? S ? ? ?", "? ? ? ? ? ? ?",
                    "? ? ? r* ? ? ?", "? ? ? ? ? ? ?", "? ? ? ? ? ? ?"},
                   {.level = R"({"moves": 100})"});
    game.open();
    std::string boards;
    // Forty turns stay well below the level's 100 moves, so the game can't end for lack of them.
    for (int turn = 0; turn < 40; ++turn) {
        GameMoves moves = game.core->findMoves.getAllPossibleMoves();
        if (tryMovesFirst) {
            for (const GameMove& move : moves) {
                // The result is dropped; only side effects matter, such as a random number drawn
                // from the game's own sequence.
                game.core->solver.getMoveStatistics(move);
            }
        }
        game.swap(moves[moves.size() / 2].swipe, moves[moves.size() / 2].to);
        boards += game.core->serializeTable();
    }
    return boards;
}

TEST(CoreSolverTest, TryingMovesOutNeverChangesTheGame) {
    EXPECT_EQ(playedGame(true), playedGame(false));
}

} // namespace
} // namespace match3
