#pragma once

#include "match3/board/model/point.h"

namespace match3 {

// Which special piece's effect is running in a detonation. They nest: a bomb may set off a line.
class DefaultFigureDetonation {
public:
    enum class FigureDetonationType { Normal, Line, Bomb, SuperFruit };

    FigureDetonationType type() const {
        return nodes_.empty() ? FigureDetonationType::Normal : nodes_.back().type;
    }
    // The cell of the special piece that is going off.
    PointPtr specialFruitDetonationCenter() const {
        return nodes_.empty() ? PointPtr() : PointPtr(nodes_.back().center);
    }

    void setNewTypeData(FigureDetonationType t, Point p) { nodes_.push_back({t, p}); }
    void resetTypeData() {
        if (!nodes_.empty()) {
            nodes_.pop_back();
        }
    }

private:
    struct Node {
        FigureDetonationType type;
        Point center;
    };
    List<Node> nodes_;
};

} // namespace match3
