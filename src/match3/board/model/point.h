#pragma once

#include "engine/values/vector.h"
#include "match3/board/memory/pool.h"
#include "match3/board/memory/small_map.h"
#include "match3/fwd.h"

#include <cstddef>
#include <functional>
#include <optional>
#include <string>

namespace match3 {

// A cell's place: x from 0 at the left, y from 0 at the bottom. Pieces fall toward lower y.
struct Point {
    // Turns search coordinates into board coordinates, so that one scan serves rows and columns.
    using Modifier = Point (*)(Point);

    int x = 0;
    int y = 0;

    constexpr Point() = default;
    constexpr Point(int x, int y) : x(x), y(y) {}
    explicit Point(Vec2 position); // the nearest cell, halves to the even one

    constexpr operator Vec2() const { return {static_cast<float>(x), static_cast<float>(y)}; }
    friend constexpr bool operator==(Point, Point) = default;
    friend constexpr Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }

    static constexpr Point Horizontal(Point p) { return p; }
    static constexpr Point Vertical(Point p) { return {p.y, p.x}; }

    // Degrees in [0, 360): 0 straight up, 90 to the right.
    float getYAxisAngleToPoint(Point p) const;
    std::string ToString() const;
};

// A place that may be missing.
using PointPtr = std::optional<Point>;

using PointList = List<Point>;
template <class V> using PointMap = SmallMap<Point, V>;

struct Size {
    int width = 0;
    int height = 0;

    friend constexpr bool operator==(Size, Size) = default;
};

} // namespace match3

template <> struct std::hash<match3::Point> {
    std::size_t operator()(match3::Point p) const {
        return static_cast<std::size_t>(p.x) * 1000000 + static_cast<std::size_t>(p.y);
    }
};
