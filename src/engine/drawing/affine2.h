#pragma once

#include "engine/objects/affine.h"
#include "engine/values/box.h"

#include <cmath>

namespace engine {

// A place in the plane. Pictures are flat and cameras look straight at them, so of an object's
// place only this much is seen.
struct Affine2 {
    Vec2 x{1, 0};
    Vec2 y{0, 1};
    Vec2 origin;

    Affine2() = default;
    Affine2(Vec2 x, Vec2 y, Vec2 origin) : x(x), y(y), origin(origin) {}
    Affine2(const Affine& place) : x(place.x.xy()), y(place.y.xy()), origin(place.origin.xy()) {}

    Vec2 point(Vec2 p) const { return x * p.x + y * p.y + origin; }
    Vec2 direction(Vec2 p) const { return x * p.x + y * p.y; }
    friend Affine2 operator*(const Affine2& outer, const Affine2& inner) {
        return {outer.direction(inner.x), outer.direction(inner.y), outer.point(inner.origin)};
    }
    // How much larger things become.
    float size() const { return std::sqrt(std::abs(x.x * y.y - x.y * y.x)); }
};

} // namespace engine
