#pragma once

#include "engine/drawing/affine2.h"

#include <array>

namespace engine {

// The window through which a panel shows its widgets: an upright rectangle of the panel, and so
// anything with four straight edges on the screen. Inverted, it is the part that stays open while
// everything around it is drawn. Panels within panels are clipped by each of them.
struct Clip {
    struct Edge {
        Vec2 inwards;
        float start = 0;
        float distance(Vec2 p) const { return inwards.x * p.x + inwards.y * p.y - start; }
    };

    std::array<Edge, 4> edges;
    bool inverted = false;
    const Clip* outer = nullptr;

    Clip() = default;
    Clip(const Box& box, const Affine2& place, bool inverted, const Clip* outer);

    // Whether something at that point is seen.
    bool shows(Vec2 p) const;
};

} // namespace engine
