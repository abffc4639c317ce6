/*
 * Matches are searched on a scratch copy of the board's colours, while the table itself stays as
 * it is. A step that claims cells sets them to 0 in that copy, so later steps can't claim them
 * again. The order of the steps is therefore the order of precedence: long and crossing runs, then
 * squares, then the runs of three that are still whole. A quick first pass notes where anything
 * matches, so that a board without matches costs little more than the reading.
 */
#include "match3/board/core/core_find_figures.h"

#include "match3/board/host/algorithm.h"

#include <algorithm>

namespace match3 {

Figures Core_FindFigures::findFigures() {
    Figures result;
    if (readColors()) {
        findRuns();
        findCrossingAndLong(result);
        if (hasSquare_) {
            findSquares(result);
        }
        findRemaining(result);
    }
    return result;
}

int& Core_FindFigures::colorAt(Point p) { return colorCache[algorithm->table->indexOf(p)]; }

// Most boards hold no match at all, and others few. While the colours are read, each cell is compared
// with those before it, so that only lines with something in them are searched.
bool Core_FindFigures::readColors() {
    const Table& table = *algorithm->table;
    colorCache.resize(table.cellCount());
    rowsWithRun_.reset();
    columnsWithRun_.reset();
    hasSquare_ = false;
    const int width = table.width;
    int* row = colorCache.data();
    // Both pointers walk on without a jump between rows, so the table must keep its cells row by
    // row, in the order that indexOf counts them.
    const Cell* cell = table.getCell(0, 0);
    for (int y = 0; y < table.height; ++y, row += width) {
        for (int x = 0; x < width; ++x, ++cell) {
            row[x] = Cell::getCellColor(cell);
        }
        const int* below = y > 0 ? row - width : nullptr;
        const int* belowThat = y > 1 ? below - width : nullptr;
        for (int x = 0; x < width; ++x) {
            int own = row[x];
            if (own < 1) {
                continue;
            }
            bool asLeft = x > 0 && row[x - 1] == own;
            // Three equal cells are noticed at the last of them: in 2 2 2 4 the flag is set at x =
            // 2. Where the run begins and ends is left to findRunsInLine.
            if (asLeft && x > 1 && row[x - 2] == own) {
                rowsWithRun_.set(static_cast<std::size_t>(y));
            }
            if (below && below[x] == own) {
                if (belowThat && belowThat[x] == own) {
                    columnsWithRun_.set(static_cast<std::size_t>(x));
                }
                // Seen from the top right corner. A run may still take some of these cells, so
                // findSquares has to compare again.
                hasSquare_ |= asLeft && below[x - 1] == own;
            }
        }
    }
    return hasSquare_ || rowsWithRun_.any() || columnsWithRun_.any();
}

void Core_FindFigures::findRuns() {
    const Table& table = *algorithm->table;
    runs_.clear();
    for (int y = 0; y < table.height; ++y) {
        if (rowsWithRun_[static_cast<std::size_t>(y)]) {
            findRunsInLine({0, y}, {1, 0}, table.width);
        }
    }
    for (int x = 0; x < table.width; ++x) {
        if (columnsWithRun_[static_cast<std::size_t>(x)]) {
            findRunsInLine({x, 0}, {0, 1}, table.height);
        }
    }
}

void Core_FindFigures::findRunsInLine(Point start, Point step, int length) {
    Point begin = start;
    Point last = start;
    int count = 0;
    int color = 0;
    Point p = start;
    // One step more than the line has cells: the colour 0 there closes a run that reaches the
    // edge. In 1 3 3 3 the run is stored at i = 4, with last still on the cell before.
    for (int i = 0; i <= length; ++i, p = p + step) {
        int next = i < length ? colorAt(p) : 0;
        if (next == color) {
            ++count;
        } else {
            if (count >= 3 && color > 0) {
                runs_.push_back({{begin, last}, color});
            }
            begin = p;
            count = 1;
            color = next;
        }
        last = p;
    }
}

namespace {

// Calls fn with the runs of each colour, in the order in which the colours were first met.
template <class Runs, class F> void forEachColor(const Runs& runs, F&& fn) {
    for (auto first = runs.begin(); first != runs.end(); ++first) {
        auto sameColor = [first](const auto& run) { return run.color == first->color; };
        if (std::any_of(runs.begin(), first, sameColor)) {
            continue;
        }
        Figures figures;
        for (auto run = first; run != runs.end(); ++run) {
            if (sameColor(*run)) {
                figures.emplace_back(run->line, run->color);
            }
        }
        fn(figures);
    }
}

bool isSpecialFigure(const Figure& figure) {
    return figure.lines.size() > 1 || (figure.lines.size() == 1 && figure.lines[0].size() > 3);
}

} // namespace

void Core_FindFigures::findCrossingAndLong(Figures& result) {
    forEachColor(runs_, [&](Figures& figures) {
        // A figure that has taken another's runs is tested with all of them, so chains of crossing
        // runs end up in one.
        for (Figure& figure : figures) {
            // Starting again from the first figure matters. With two rows joined by one column,
            // the first row takes the column, then the second row meets the first, which now holds
            // that column, and takes both.
            for (Figure& other : figures) {
                if (&figure != &other && Figure::hasIntersection(figure, other)) {
                    figure.addFigure(other);
                    other.clear();
                }
            }
        }
        for (Figure& figure : figures) {
            if (isSpecialFigure(figure)) {
                result.push_back(std::move(figure));
            }
        }
    });
    for (const Figure& figure : result) {
        use(figure);
    }
}

void Core_FindFigures::findSquares(Figures& result) {
    const Table& table = *algorithm->table;
    for (int x = 1; x < table.width; ++x) {
        for (int y = 1; y < table.height; ++y) {
            int color = colorAt({x, y});
            if (color < 1 || colorAt({x - 1, y}) != color || colorAt({x, y - 1}) != color ||
                colorAt({x - 1, y - 1}) != color) {
                continue;
            }
            Figure& square = result.emplace_back(Line({x - 1, y - 1}, {x, y - 1}), color);
            square.lines.push_back({{x - 1, y}, {x, y}});
            // Marked at once, so that squares don't overlap. In a block on columns 0 to 2, two
            // rows high, the square on columns 0 and 1 goes first, and at x = 2 column 1 already
            // reads 0.
            use(square);
        }
    }
}

// What crossed or was longer has gone, so a run is either whole or no run any more.
void Core_FindFigures::findRemaining(Figures& result) {
    std::erase_if(runs_, [this](const Run& run) {
        bool broken = false;
        run.line.forEach([&](Point p) { broken |= colorAt(p) != run.color; });
        return broken;
    });
    forEachColor(runs_, [&](Figures& figures) {
        std::move(figures.begin(), figures.end(), std::back_inserter(result));
    });
}

void Core_FindFigures::use(const Figure& figure) {
    figure.forEach([this](Point p) { colorAt(p) = 0; });
}

} // namespace match3
