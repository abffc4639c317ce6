/*
 * Places the active children of an object in rows and columns by setting their local positions,
 * and leaves their z as it is. Grid reckons with one fixed cell size, so it needs only the number
 * of children. TableLayout measures them first, makes each column and row as large as its largest
 * child, and then places them in a second pass. Both tell their listeners through repositioned
 * when the children stand in their places.
 */
#include "engine/ui/grid.h"

#include "engine/objects/field_kinds.h"

#include <algorithm>

namespace engine {

namespace {

std::vector<Object*> activeChildren(const Object& object) {
    std::vector<Object*> active = object.children();
    std::erase_if(active, [](const Object* child) { return !child->isActive(); });
    return active;
}

void moveTo(Object& object, Vec2 place) {
    object.setLocalPosition({place, object.localPosition().z});
}

} // namespace

void Grid::describe(ComponentClass& c) {
    c.optional("cellWidth", &Grid::cellWidth);
    c.optional("cellHeight", &Grid::cellHeight);
    c.optional("direction", &Grid::direction);
    c.optional("cellsInLine", &Grid::cellsInLine);
    c.optional("pivot", &Grid::pivot);
    c.optional("onReposition", &Grid::repositioned);
    c.operation("reposition", &Grid::reposition);
}

std::vector<Object*> Grid::shownChildren() const { return activeChildren(object()); }

void Grid::reposition() {
    std::vector<Object*> shown = shownChildren();
    int count = static_cast<int>(shown.size());
    // A line never counts more cells than there are children, or the pivot would reckon with empty
    // columns. With no children this is 0, and the check below keeps it from being divided by.
    int inLine = cellsInLine > 0 ? std::min(cellsInLine, count) : count;
    if (count > 0) {
        // Rounded up, so that a last line that isn't full counts too: 7 children with 3 in a line
        // make (7 + 2) / 3 = 3 lines.
        int lines = (count + inLine - 1) / inLine;
        int columns = direction == Direction::Horizontal ? inLine : lines;
        int rows = direction == Direction::Horizontal ? lines : inLine;
        // The first cell stands at the grid's own place when the pivot is on its side.
        Vec2 share = shareOf(pivot);
        // Counts the steps between cells, one fewer than the cells: 3 columns of 100 with a share
        // of 0.5 start at -100 and go on at 0 and 100. Rows begin at the top and go down, hence
        // the minus at the row below.
        Vec2 first{-share.x * static_cast<float>(columns - 1) * cellWidth,
                   (1 - share.y) * static_cast<float>(rows - 1) * cellHeight};
        for (int i = 0; i < count; ++i) {
            int along = i % inLine;
            int across = i / inLine;
            int column = direction == Direction::Horizontal ? along : across;
            int row = direction == Direction::Horizontal ? across : along;
            moveTo(*shown[static_cast<std::size_t>(i)],
                   first + Vec2{static_cast<float>(column) * cellWidth,
                                static_cast<float>(-row) * cellHeight});
        }
    }
    // Also told when no child is shown.
    repositioned.Invoke();
}

void TableLayout::describe(ComponentClass& c) {
    c.optional("direction", &TableLayout::direction);
    c.optional("cellsInLine", &TableLayout::cellsInLine);
    c.optional("padding", &TableLayout::padding);
    c.optional("pivot", &TableLayout::pivot);
    c.optional("onReposition", &TableLayout::repositioned);
    c.operation("reposition", &TableLayout::reposition);
}

void TableLayout::reposition() {
    std::vector<Object*> shown = activeChildren(object());
    // At least 1, as it is a divisor below. Here 0 means one cell in a line, not any number as in
    // Grid.
    std::size_t inLine = static_cast<std::size_t>(std::max(1, cellsInLine));
    std::vector<Box> bounds;
    std::vector<float> widths;  // of columns
    std::vector<float> heights; // of rows
    // With 2 cells in a line, the child with index 2 opens the second row at column 0 when the
    // direction is Vertical, and the second column at row 0 when it is Horizontal.
    auto columnOf = [&](std::size_t i) {
        return direction == Direction::Vertical ? i % inLine : i / inLine;
    };
    auto rowOf = [&](std::size_t i) {
        return direction == Direction::Vertical ? i / inLine : i % inLine;
    };
    auto grow = [](std::vector<float>& sizes, std::size_t at, float size) {
        sizes.resize(std::max(sizes.size(), at + 1));
        sizes[at] = std::max(sizes[at], size);
    };
    for (std::size_t i = 0; i < shown.size(); ++i) {
        Vec2 place = shown[i]->localPosition().xy();
        // The child's own place is taken off, so the bounds count from the child's origin and
        // don't depend on where an earlier call has put it.
        bounds.push_back(boundsOf(*shown[i], object()).movedBy(place * -1));
        grow(widths, columnOf(i), bounds[i].width());
        grow(heights, rowOf(i), bounds[i].height());
    }
    auto total = [](const std::vector<float>& sizes, float between) {
        // Padding stands only between cells: widths of 10, 20 and 30 with a padding of 5 make 70.
        float sum = sizes.empty() ? 0 : between * static_cast<float>(sizes.size() - 1);
        for (float size : sizes) {
            sum += size;
        }
        return sum;
    };
    Vec2 size{total(widths, padding.x), total(heights, padding.y)};
    Vec2 share = shareOf(pivot);
    Vec2 corner{-size.x * share.x, size.y * (1 - share.y)}; // upper left
    for (std::size_t i = 0; i < shown.size(); ++i) {
        Vec2 cell = corner;
        for (std::size_t column = 0; column < columnOf(i); ++column) {
            cell.x += widths[column] + padding.x;
        }
        for (std::size_t row = 0; row < rowOf(i); ++row) {
            cell.y -= heights[row] + padding.y;
        }
        // In the middle of its cell, across the direction in which the table grows.
        Vec2 spare = Vec2{widths[columnOf(i)], heights[rowOf(i)]} - bounds[i].size();
        // The bounds needn't begin at the child's origin, so their edge is taken off again. In a
        // cell from 0 to 100, a child with bounds from -20 to 20 has 60 to spare and goes to 0 +
        // 30 + 20 = 50, where it covers 30 to 70.
        moveTo(*shown[i],
               {cell.x + spare.x / 2 - bounds[i].left, cell.y - spare.y / 2 - bounds[i].top});
    }
    repositioned.Invoke();
}

} // namespace engine
