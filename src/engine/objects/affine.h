#pragma once

#include "engine/values/vector.h"

namespace engine {

// The place of an object in the space around it: three axes and an origin.
// Angles are in degrees and turn about z first, then x, then y.
struct Affine {
    Vec3 x{1, 0, 0};
    Vec3 y{0, 1, 0};
    Vec3 z{0, 0, 1};
    Vec3 origin;

    static Affine make(Vec3 position, Vec3 angles, Vec3 scale);

    Vec3 direction(Vec3 v) const { return x * v.x + y * v.y + z * v.z; }
    Vec3 point(Vec3 v) const { return direction(v) + origin; }
    // A space squeezed flat (a scale of 0) has no inverse; its points all come out at 0.
    Affine inverse() const;
    friend Affine operator*(const Affine& outer, const Affine& inner) {
        return {outer.direction(inner.x), outer.direction(inner.y), outer.direction(inner.z),
                outer.point(inner.origin)};
    }

    // The parts from which `make` builds this place again, as far as it isn't skewed.
    Vec3 scale() const;
    Vec3 angles() const;
};

} // namespace engine
