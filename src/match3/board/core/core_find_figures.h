#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/core/figure.h"
#include "match3/board/model/table.h"
#include "match3/fwd.h"

#include <bitset>
#include <vector>

namespace match3 {

// Finds what matches now. A cell belongs to one figure at most, and the figures come in this order:
// runs of four or more and runs that cross; squares of two by two; the other runs of three.
class Core_FindFigures : public CoreStage {
public:
    Figures findFigures();

private:
    struct Run {
        Line line;
        int color;
    };

    bool readColors(); // whether anything matches
    void findRuns();
    void findRunsInLine(Point start, Point step, int length);
    void findCrossingAndLong(Figures& result);
    void findSquares(Figures& result);
    void findRemaining(Figures& result);
    void use(const Figure& figure);
    int& colorAt(Point p);

    // The colour that each cell is matched by, by its place in the table: -1 none, 0 used already.
    std::vector<int> colorCache;
    List<Run> runs_; // of three or more, rows from the bottom, then columns from the left

    // Where reading the colours has seen something.
    std::bitset<Table::MaxSize> rowsWithRun_;
    std::bitset<Table::MaxSize> columnsWithRun_;
    bool hasSquare_ = false;
};

} // namespace match3
