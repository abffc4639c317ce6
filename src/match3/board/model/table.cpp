/*
 * Stores the board's cells, copies boards and converts between board coordinates and the turned
 * picture on screen. Cells lie row by row in one vector, with the spawn row last. The direction
 * affects only the direction_ methods and getAngleBetweenPoints; cell access and neighbours ignore
 * it.
 */
#include "match3/board/model/table.h"

namespace match3 {

// The extra row holds the spawn cells: a 9 x 7 board has 9 * 8 = 72 cells, and the last 9 have y =
// 7.
Table::Table(int width_, int height_)
    : width(width_), height(height_), cells_(static_cast<std::size_t>(width_ * (height_ + 1))) {}

// Only the neighbours are checked against the grid, not p: corner (0, 0) yields (1, 0) and (0, 1),
// and a spawn cell yields just the cell below it.
Neighbours Table::getCellNeighboursPoints(Point p) const {
    Neighbours found;
    for (Point step : {Point(-1, 0), Point(1, 0), Point(0, 1), Point(0, -1)}) {
        Point next = p + step;
        if (next.x >= 0 && next.x < width && next.y >= 0 && next.y < height) {
            found.push_back(next);
        }
    }
    return found;
}

std::unique_ptr<Table> Table::clone() const {
    auto copy = std::make_unique<Table>(width, height);
    copyTo(*copy);
    return copy;
}

// Cells are matched by index, so a target with fewer cells would be written past its end.
void Table::copyTo(Table& target) const {
    target._direction = _direction;
    // Maps an original layer to its one clone. A layer found in four cells is cloned at the first
    // and reused for the other three; a clone per cell would give each its own count of remaining
    // hits.
    SmallMap<const MultiLayer*, Shared<MultiLayer>> copies;
    for (std::size_t i = 0; i < cells_.size(); ++i) {
        Cell& cell = target.cells_[i];
        cells_[i].copyTo(cell);
        for (auto& [id, layer] : cell.activeMultiLayers) {
            Shared<MultiLayer>& copy = copies[layer];
            if (!copy) {
                copy = layer->clone();
            }
            layer = copy;
        }
    }
}

// The -1 keeps results on cell indices. On a 9 x 7 board turned LeftToRight, (2, 3) is drawn at (7
// - 3 - 1, 9 - 2 - 1) = (3, 6).
Vec2 Table::direction_modifier(Vec2 position) const {
    auto w = static_cast<float>(width);
    auto h = static_cast<float>(height);
    switch (_direction) {
    case TableDirection::BottomToTop:
        return {position.x, h - position.y - 1};
    case TableDirection::LeftToRight:
        return {h - position.y - 1, w - position.x - 1};
    case TableDirection::RightToLeft:
        return {position.y, position.x};
    default:
        return position;
    }
}

// The other directions are their own inverse. LeftToRight is not unless the board is square,
// because width and height trade places: (3, 6) on the 9 x 7 board returns to (9 - 6 - 1, 7 - 3 -
// 1) = (2, 3).
Vec2 Table::direction_backModifier(Vec2 position) const {
    if (_direction == TableDirection::LeftToRight) {
        return {static_cast<float>(width) - position.y - 1,
                static_cast<float>(height) - position.x - 1};
    }
    return direction_modifier(position);
}

// The same turns as direction_modifier without the board size, since a vector has no position to
// shift.
Vec2 Table::direction_rotateAnchorPoint(Vec2 vector) const {
    switch (_direction) {
    case TableDirection::BottomToTop:
        return {vector.x, -vector.y};
    case TableDirection::LeftToRight:
        return {-vector.y, -vector.x};
    case TableDirection::RightToLeft:
        return {vector.y, vector.x};
    default:
        return vector;
    }
}

Size Table::direction_widthHeight(int w, int h) const {
    return direction_horizontal() ? Size{h, w} : Size{w, h};
}

bool Table::direction_horizontal() const {
    return _direction == TableDirection::LeftToRight || _direction == TableDirection::RightToLeft;
}

float Table::direction_rotationAngle() const {
    switch (_direction) {
    case TableDirection::BottomToTop:
        return 180;
    case TableDirection::LeftToRight:
        return -90;
    case TableDirection::RightToLeft:
        return 90;
    default:
        return 0;
    }
}

// Dropping the shift is harmless here because only the difference of the points counts. With
// LeftToRight, from (0, 0) to (0, 1) becomes (0, 0) to (-1, 0), which is 270.
float Table::getAngleBetweenPoints(Point a, Point b) const {
    return Point(direction_rotateAnchorPoint(a))
        .getYAxisAngleToPoint(Point(direction_rotateAnchorPoint(b)));
}

} // namespace match3
