#pragma once

#include "engine/values/vector.h"

#include <algorithm>

namespace engine {

// An upright rectangle by its four edges; y grows upwards.
struct Box {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;

    static constexpr Box around(Vec2 centre, Vec2 size) {
        return {centre.x - size.x / 2, centre.y - size.y / 2, centre.x + size.x / 2,
                centre.y + size.y / 2};
    }

    constexpr float width() const { return right - left; }
    constexpr float height() const { return top - bottom; }
    constexpr Vec2 size() const { return {width(), height()}; }
    constexpr Vec2 centre() const { return {(left + right) / 2, (bottom + top) / 2}; }
    // The point at these shares of width and height from the lower left corner.
    constexpr Vec2 at(Vec2 share) const {
        return {left + width() * share.x, bottom + height() * share.y};
    }
    constexpr bool contains(Vec2 p) const {
        return p.x >= left && p.x < right && p.y >= bottom && p.y < top;
    }
    constexpr Box movedBy(Vec2 by) const {
        return {left + by.x, bottom + by.y, right + by.x, top + by.y};
    }
    constexpr Box joinedWith(const Box& other) const {
        return {std::min(left, other.left), std::min(bottom, other.bottom),
                std::max(right, other.right), std::max(top, other.top)};
    }
    // What both cover. Apart from each other, they leave an empty box at this one's nearest edge.
    constexpr Box within(const Box& other) const {
        return {std::clamp(other.left, left, right), std::clamp(other.bottom, bottom, top),
                std::clamp(other.right, left, right), std::clamp(other.top, bottom, top)};
    }
    friend constexpr bool operator==(const Box&, const Box&) = default;
};

} // namespace engine
