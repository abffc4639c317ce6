#pragma once

#include "engine/objects/layout_event.h"
#include "engine/ui/widget.h"

namespace engine {

enum class Direction { Horizontal, Vertical };

// Sets its active children into equal cells, in their order. It does so when it starts and when it
// is told to. What is being destroyed or is inactive takes no cell, from the very call on.
class Grid : public Component {
public:
    static void describe(ComponentClass& c);

    float cellWidth = 100;
    float cellHeight = 100;
    Direction direction = Direction::Horizontal; // in which the first line runs
    int cellsInLine = 0;                         // 0 for any number
    Pivot pivot = Pivot::TopLeft;                // of all cells together, at the grid's place
    LayoutEvent<> repositioned;

    void reposition();
    std::vector<Object*> shownChildren() const;

private:
    void onStart() override { reposition(); }
};

// Sets its active children side by side or below each other, each with the room that its widgets
// take.
class TableLayout : public Component {
public:
    static void describe(ComponentClass& c);

    Direction direction = Direction::Vertical;
    int cellsInLine = 1; // across the direction
    Vec2 padding;        // between cells
    Pivot pivot = Pivot::TopLeft;
    LayoutEvent<> repositioned;

    void reposition();

private:
    void onStart() override { reposition(); }
};

} // namespace engine
