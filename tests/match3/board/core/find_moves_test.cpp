/*
 * Checks the list of possible moves, their scores and the hint drawn from them. Each board is
 * searched as it stands, without opening the game, and every move found is written as text and
 * compared with the expected list, order and repetitions included.
 */
#include "../support/board_game.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <string>
#include <vector>

namespace match3 {
namespace {

struct Moves {
    const char* name;
    std::vector<std::string> rows;
    std::vector<std::string> moves; // with the cells that line up, and the score
};

std::ostream& operator<<(std::ostream& out, const Moves& moves) { return out << moves.name; }

class FindMovesTest : public testing::TestWithParam<Moves> {};

TEST_P(FindMovesTest, ListsWhatASwapWouldMake) {
    BoardGame game(GetParam().rows);
    std::vector<std::string> found;
    for (GameMove& move : game.core->findMoves.getAllPossibleMoves()) {
        // The search doesn't have to fill in the score, so it is set here before it is printed.
        game.core->findMoves.setMoveScore(move);
        // Reads as from-to, then the cells that line up with the moved piece, then the score. The
        // target cell itself is not among them: a match of three lists two cells.
        std::string text = fmt::format("{}-{}:", move.swipe.ToString(), move.to.ToString());
        for (Point p : move.detonate) {
            text += " " + p.ToString();
        }
        found.push_back(fmt::format("{} = {}", text, move.score));
    }
    EXPECT_EQ(found, GetParam().moves);
}

// Without a combo the score equals the number of cells listed, 2 for a match of three and 4 for an
// L. Two special pieces score 11 although they list one cell.
const Moves moves[] = {
    {"along the row", {"r r b r"}, {"(3 0)-(2 0): (1 0) (0 0) = 2"}},
    {"from above", {"b g r y", "r r v o"}, {"(2 1)-(2 0): (1 0) (0 0) = 2"}},
    {"into a gap", {"r b r", "v r o"}, {"(1 0)-(1 1): (2 1) (0 1) = 2"}},
    {"in a column", {"b r", "r v", "r o"}, {"(1 2)-(0 2): (0 1) (0 0) = 2"}},
    {"from three sides",
     {"b r g", "v r o", "r b r"},
     {"(1 1)-(1 0): (2 0) (0 0) = 2", "(2 0)-(1 0): (1 1) (1 2) = 2",
      "(0 0)-(1 0): (1 1) (1 2) = 2"}},
    // Every pair that leads to a move lists it again.
    {"an L, a line of four, and threes",
     {"r g o v", "r v y g", "b r r y", "r o v g"},
     {"(0 2)-(0 1): (1 1) (2 1) = 2", "(0 0)-(0 1): (0 2) (0 3) (1 1) (2 1) = 4",
      "(1 1)-(0 1): (0 2) (0 3) (0 0) = 3", "(1 1)-(0 1): (0 2) (0 3) (0 0) = 3",
      "(0 0)-(0 1): (1 1) (2 1) (0 2) (0 3) = 4"}},
    {"two special pieces, once a scan",
     {"r- b*"},
     {"(0 0)-(1 0): (1 0) = 11", "(0 0)-(1 0): (1 0) = 11"}},
    {"a bomb and a normal piece are no combo", {"r* b"}, {}},
    {"nothing over a hole", {"r r . r"}, {}},
};
INSTANTIATE_TEST_SUITE_P(Boards, FindMovesTest, testing::ValuesIn(moves));

TEST(HintTest, IsOneOfTheBestMoves) {
    // The top row offers a plain match by moving its fourth piece to the left, while r* and v-
    // stand side by side in the bottom row. The combo scores higher, so the hint has to be that
    // one.
    BoardGame game({"r r b r v v", "g y o g y o", "b o r* v- y g"});
    game.open();
    ASSERT_TRUE(game.view.hint);
    EXPECT_TRUE(game.view.hint->combo);
}

} // namespace
} // namespace match3
