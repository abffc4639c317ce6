/*
 * Checks how matching pieces on a board are cut into figures, and in which order. Each shape gives
 * a board and the expected figures as text; the test turns what was found into the same notation
 * and compares the two lists. A last test builds a figure by hand to check its cells and its
 * centre.
 */
#include "../support/board_game.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <string>
#include <vector>

namespace match3 {
namespace {

struct Shape {
    const char* name;
    std::vector<std::string> rows;
    std::vector<std::string> figures; // their runs, and where these cross, in the order found
};

std::ostream& operator<<(std::ostream& out, const Shape& shape) { return out << shape.name; }

// Runs come first, separated by spaces, then each crossing after an x. An L of two runs that meet
// in the corner reads "(0 0)-(2 0) (0 0)-(0 2) x(0 0)".
std::string textOf(const Figure& figure) {
    std::string text;
    for (const Line& line : figure.lines) {
        text += fmt::format("{}{}-{}", text.empty() ? "" : " ", line.begin.ToString(),
                            line.end.ToString());
    }
    for (Point crossing : figure.intersections) {
        text += " x" + crossing.ToString();
    }
    return text;
}

class FindFiguresTest : public testing::TestWithParam<Shape> {};

TEST_P(FindFiguresTest, CutsTheBoardIntoFigures) {
    BoardGame game(GetParam().rows);
    std::vector<std::string> found;
    for (const Figure& figure : game.core->findFigures.findFigures()) {
        found.push_back(textOf(figure));
    }
    // Compares the order as well, since a figure found earlier takes its cells from later ones.
    EXPECT_EQ(found, GetParam().figures);
}

// Rows are written from the top, so the last string is y = 0. In the 3 by 2 block of reds the
// square takes the left four cells, and the two left over are too few for a run.
const Shape shapes[] = {
    {"nothing", {"r r b r", "b b r b"}, {}},
    {"five", {"r r r r r"}, {"(0 0)-(4 0)"}},
    {"two of three, up to the edge", {"r r r b r r r"}, {"(0 0)-(2 0)", "(4 0)-(6 0)"}},
    {"an L", {"r g b", "r b g", "r r r"}, {"(0 0)-(2 0) (0 0)-(0 2) x(0 0)"}},
    {"a chain of runs that cross",
     {"r g b y r", "r b g y r", "r r r r r"},
     {"(0 0)-(4 0) (0 0)-(0 2) (4 0)-(4 2) x(0 0) x(4 0)"}},
    {"fours beside each other don't cross", {"r r r r", "r r r r"}, {"(0 0)-(3 0)", "(0 1)-(3 1)"}},
    {"the first square wins, and breaks the runs", {"r r r", "r r r"}, {"(0 0)-(1 0) (0 1)-(1 1)"}},
    {"long ones, then squares, then threes",
     {"b b b g g", "y v o g g", "r r r r v"},
     {"(0 0)-(3 0)", "(3 1)-(4 1) (3 2)-(4 2)", "(0 2)-(2 2)"}},
    {"a super piece has no colour", {"r r S r r"}, {}},
    {"special pieces have", {"r- r* rx r|"}, {"(0 0)-(3 0)"}},
    {"a hole breaks a run", {"r r . r"}, {}},
};
INSTANTIATE_TEST_SUITE_P(Shapes, FindFiguresTest, testing::ValuesIn(shapes));

TEST(FigureTest, ListsCrossingsFirstAndEachCellOnce) {
    Figure plus(Line({0, 1}, {2, 1}), 1);
    // The runs meet in (1 1). That cell is listed once, so 3 + 3 cells give five points.
    plus.addLine(Line({1, 0}, {1, 2}));
    EXPECT_THAT(
        Figure::getPointsInFigure(plus),
        testing::ElementsAre(Point(1, 1), Point(0, 1), Point(2, 1), Point(1, 0), Point(1, 2)));
    EXPECT_EQ(Figure::getFigureCenter(plus), Point(1, 1));
}

} // namespace
} // namespace match3
