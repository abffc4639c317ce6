#pragma once

#include "match3/board/model/point.h"
#include "match3/fwd.h"

#include <algorithm>
#include <utility>

namespace match3 {

// A straight run of cells, along a row or a column. Both ends are included; the search makes lines
// that begin at the left or lower end.
class Line {
public:
    Line() = default;
    Line(Point begin, Point end) : begin(begin), end(end) {}

    Point begin;
    Point end;

    int size() const { return begin.x == end.x ? end.y - begin.y + 1 : end.x - begin.x + 1; }
    int getMinY() const { return std::min(begin.y, end.y); }

    template <class F> void forEach(F&& fn) const {
        bool vertical = begin.x == end.x;
        int from = vertical ? std::min(begin.y, end.y) : std::min(begin.x, end.x);
        int to = vertical ? std::max(begin.y, end.y) : std::max(begin.x, end.x);
        for (int i = from; i <= to; ++i) {
            fn(vertical ? Point(begin.x, i) : Point(i, begin.y));
        }
    }

    static bool isLine(const Line& line) {
        return line.begin.x == line.end.x || line.begin.y == line.end.y;
    }
    static Point getLineCenter(const Line& line);
    // Where a row and a column cross, both normalised.
    static PointPtr getIntersection(const Line& l1, const Line& l2);
    static PointPtr getIntersectionHV(const Line& h, const Line& v);
    static Line normalizeLine(const Line& line);
    static bool isPointInLine(const Line& line, Point p);

    friend bool operator==(const Line&, const Line&) = default;
};

// Cells of one colour that go off together: one run, several that cross, or a square of two runs.
class Figure {
public:
    Figure() = default;
    Figure(Line line, int mainColor) : mainColor(mainColor) { lines.push_back(line); }
    static Figure createFromPoint(Point p, int mainColor) { return {Line(p, p), mainColor}; }

    List<Line> lines;
    PointList intersections; // where two of the lines cross, in the order found
    int mainColor = 0;

    void addLine(Line line);
    void addFigure(const Figure& figure);
    void clear();
    int getMinY() const; // 100 without lines

    // Visits a crossing once for each line through it.
    template <class F> void forEach(F&& fn) const {
        for (const Line& line : lines) {
            line.forEach(fn);
        }
    }

    static bool isPointInFigure(const Figure& figure, Point point);
    static Point getFigureCenter(const Figure& figure);
    static bool hasIntersection(const Figure& a, const Figure& b);
    static PointList getPointsInFigure(const Figure& f); // each cell once, crossings first
};

using Figures = List<Figure>;

} // namespace match3
