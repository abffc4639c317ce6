#pragma once

#include "match3/board/model/cell.h"
#include "match3/board/model/point.h"
#include "match3/fwd.h"

#include <array>
#include <cstddef>
#include <memory>
#include <vector>

namespace match3 {

// How the board is turned on screen. The rules never ask.
enum class TableDirection { TopToBottom, BottomToTop, LeftToRight, RightToLeft };

// The direct neighbours of a cell, at most four.
class Neighbours {
public:
    using value_type = Point;
    using const_iterator = const Point*;

    void push_back(Point p) { points_[count_++] = p; }
    std::size_t size() const { return count_; }
    Point operator[](std::size_t i) const { return points_[i]; }
    const Point* begin() const { return points_.data(); }
    const Point* end() const { return points_.data() + count_; }

private:
    std::array<Point, 4> points_;
    std::size_t count_ = 0;
};

// The board: width x height cells, and above them one row more, from whose cells new pieces enter.
// Cells never move in memory, so a pointer to one is good as long as the table.
class Table {
public:
    static constexpr int MaxSize = 32; // cells a side

    Table(int width_, int height_);
    Table(const Table&) = delete;
    Table& operator=(const Table&) = delete;

    const int width;
    const int height;

    // Null outside the grid; the spawn row, y = height, is inside.
    Cell* getCell(int x, int y) {
        return x < 0 || y < 0 || x >= width || y > height ? nullptr : &cells_[indexOf({x, y})];
    }
    const Cell* getCell(int x, int y) const { return const_cast<Table*>(this)->getCell(x, y); }
    Cell* getCell(Point p) { return getCell(p.x, p.y); }
    const Cell* getCell(Point p) const { return getCell(p.x, p.y); }

    // Where a cell of the grid stands in an array over all cells, row by row.
    std::size_t indexOf(Point p) const { return static_cast<std::size_t>(p.y * width + p.x); }
    std::size_t cellCount() const { return cells_.size(); }
    std::vector<Cell>& cells() { return cells_; }

    // Left, right, above, below; without the spawn row.
    Neighbours getCellNeighboursPoints(Point p) const;

    // Calls fn(Cell*, Point) column by column from the left, each from the bottom; without the
    // spawn row.
    template <class F> void forEach(F&& fn) {
        for (int x = 0; x < width; ++x) {
            for (int y = 0; y < height; ++y) {
                fn(&cells_[indexOf({x, y})], Point(x, y));
            }
        }
    }
    template <class F> void forEach(F&& fn) const {
        const_cast<Table*>(this)->forEach([&](const Cell* cell, Point p) { fn(cell, p); });
    }

    // Copies share nothing with the original: pieces keep their ids, and cells that held one
    // multi-layer hold one copy of it.
    std::unique_ptr<Table> clone() const;
    void copyTo(Table& target) const; // a table of the same size

    TableDirection direction() const { return _direction; }
    void setDirection(TableDirection direction) { _direction = direction; }

    // From board position to drawn position and back, and the turn of a vector.
    Vec2 direction_modifier(Vec2 position) const;
    Vec2 direction_backModifier(Vec2 position) const;
    Vec2 direction_rotateAnchorPoint(Vec2 vector) const;
    Size direction_widthHeight(int w, int h) const;
    bool direction_horizontal() const;
    float direction_rotationAngle() const; // degrees

    // The direction from a to b as it is drawn, in degrees from straight up, clockwise.
    float getAngleBetweenPoints(Point a, Point b) const;

private:
    TableDirection _direction = TableDirection::TopToBottom;
    std::vector<Cell> cells_;
};

} // namespace match3
