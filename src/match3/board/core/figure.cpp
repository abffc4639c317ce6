/*
 * Geometry of straight runs and of the figures built from them. A figure collects lines one at a
 * time and notes where each new one crosses those already there. Those crossings then decide its
 * centre and come first in its list of cells. The crossing test works on a row and a column whose
 * ends are in ascending order, while the test for a point in a line sorts the ends itself.
 */
#include "match3/board/core/figure.h"

#include "match3/board/model/assertion.h"

namespace match3 {

// Integer division drops the half, so a row from x = 2 to x = 5 has its centre at x = 3.
Point Line::getLineCenter(const Line& line) {
    return {(line.begin.x + line.end.x) / 2, (line.begin.y + line.end.y) / 2};
}

PointPtr Line::getIntersection(const Line& l1, const Line& l2) {
    // Puts the row first: when l1 isn't one, l2 has to be.
    return l1.begin.y == l1.end.y ? getIntersectionHV(l1, l2) : getIntersectionHV(l2, l1);
}

// A line of one cell crosses nothing: it is parallel to both kinds.
PointPtr Line::getIntersectionHV(const Line& h, const Line& v) {
    bool bothVertical = h.begin.x == h.end.x && v.begin.x == v.end.x;
    bool bothHorizontal = h.begin.y == h.end.y && v.begin.y == v.end.y;
    if (bothVertical || bothHorizontal) {
        return std::nullopt;
    }
    // Two columns have already been turned away above, so this is reached only if one of the lines
    // is slanted.
    if (h.begin.y != h.end.y) {
        Assert::that(false);
        return std::nullopt;
    }
    // The column gives x and the row gives y. A row at y = 3 from x = 1 to 4 and a column at x = 2
    // from y = 3 to 5 cross at (2, 3), as the ends count too.
    Point crossing(v.begin.x, h.begin.y);
    bool crosses = crossing.x >= h.begin.x && crossing.x <= h.end.x && crossing.y >= v.begin.y &&
                   crossing.y <= v.end.y;
    return crosses ? PointPtr(crossing) : std::nullopt;
}

Line Line::normalizeLine(const Line& line) {
    return {{std::min(line.begin.x, line.end.x), std::min(line.begin.y, line.end.y)},
            {std::max(line.begin.x, line.end.x), std::max(line.begin.y, line.end.y)}};
}

bool Line::isPointInLine(const Line& line, Point p) {
    auto [begin, end] = normalizeLine(line);
    // A single cell has equal ends on both axes and is matched here. A slanted line passes neither
    // test and contains nothing.
    if (begin.x == end.x && p.x == begin.x) {
        return p.y >= begin.y && p.y <= end.y;
    }
    return begin.y == end.y && p.y == begin.y && p.x >= begin.x && p.x <= end.x;
}

void Figure::addLine(Line line) {
    Assert::that(Line::isLine(line));
    // The new line is compared before it is stored, so it never meets itself and each pair of
    // lines is tested once.
    for (const Line& existing : lines) {
        if (PointPtr crossing = Line::getIntersection(existing, line)) {
            intersections.push_back(*crossing);
        }
    }
    lines.push_back(line);
}

// Adding line by line also finds the crossings between the two figures, which joining the lists
// would miss.
void Figure::addFigure(const Figure& figure) {
    for (const Line& line : figure.lines) {
        addLine(line);
    }
}

void Figure::clear() {
    lines.clear();
    intersections.clear();
}

int Figure::getMinY() const {
    int lowest = 100;
    for (const Line& line : lines) {
        lowest = std::min(lowest, line.getMinY());
    }
    return lowest;
}

bool Figure::isPointInFigure(const Figure& figure, Point point) {
    return std::any_of(figure.lines.begin(), figure.lines.end(),
                       [point](const Line& line) { return Line::isPointInLine(line, point); });
}

// Needs at least one line when there are no crossings. With several crossings the first one found
// wins.
Point Figure::getFigureCenter(const Figure& figure) {
    return figure.intersections.empty() ? Line::getLineCenter(figure.lines.front())
                                        : figure.intersections.front();
}

// Runs in the same direction don't count as crossing, even if they share cells.
bool Figure::hasIntersection(const Figure& a, const Figure& b) {
    for (const Line& ofA : a.lines) {
        for (const Line& ofB : b.lines) {
            if (Line::getIntersection(ofA, ofB)) {
                return true;
            }
        }
    }
    return false;
}

// The crossings are copied first and then skipped in the walk, since forEach visits them once for
// each line.
PointList Figure::getPointsInFigure(const Figure& f) {
    PointList points = f.intersections;
    f.forEach([&](Point p) {
        const PointList& crossings = f.intersections;
        if (std::find(crossings.begin(), crossings.end(), p) == crossings.end()) {
            points.push_back(p);
        }
    });
    return points;
}

} // namespace match3
