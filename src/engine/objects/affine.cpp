/*
 * Builds a place from position, angles and scale, inverts it and takes it apart again. angles()
 * reads the angles back from the very sine and cosine products that make() writes, after dividing
 * by the signed lengths from scale(), so a change to the turning order in one needs the matching
 * change in the other.
 */
#include "engine/objects/affine.h"

#include <algorithm>
#include <numbers>

namespace engine {

namespace {

constexpr float degree = std::numbers::pi_v<float> / 180;

Vec3 cross(Vec3 a, Vec3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
float dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

// Quarter turns are exact, so that mirrored and upright pictures keep their pixels.
void sineAndCosine(float angle, float& sine, float& cosine) {
    float quarters = angle / 90;
    if (quarters == std::floor(quarters)) {
        constexpr float sines[] = {0, 1, 0, -1};
        // fmod keeps the sign, so -90 gives quarters -1 and turn -1, which becomes 3: sine -1,
        // cosine sines[0] = 0.
        int turn = static_cast<int>(std::fmod(quarters, 4.0f));
        turn = turn < 0 ? turn + 4 : turn;
        sine = sines[turn];
        cosine = sines[(turn + 1) % 4];
        return;
    }
    sine = std::sin(angle * degree);
    cosine = std::cos(angle * degree);
}

} // namespace

Affine Affine::make(Vec3 position, Vec3 angles, Vec3 scale) {
    if (angles == Vec3()) {
        return {{scale.x, 0, 0}, {0, scale.y, 0}, {0, 0, scale.z}, position};
    }
    float sx, cx, sy, cy, sz, cz;
    sineAndCosine(angles.x, sx, cx);
    sineAndCosine(angles.y, sy, cy);
    sineAndCosine(angles.z, sz, cz);
    return {Vec3(cy * cz + sy * sx * sz, cx * sz, -sy * cz + cy * sx * sz) * scale.x,
            Vec3(-cy * sz + sy * sx * cz, cx * cz, sy * sz + cy * sx * cz) * scale.y,
            Vec3(sy * cx, -sx, cy * cx) * scale.z, position};
}

Affine Affine::inverse() const {
    Vec3 yz = cross(y, z);
    float volume = dot(x, yz);
    if (volume == 0) {
        return {{}, {}, {}, {}};
    }
    // These three are the rows of the inverse; the return below spreads them over its columns. A
    // scale of 2 with origin x = 6 gives rx.x = 0.5 and a new origin x of -3, so 6 comes out at 0.
    Vec3 rx = yz * (1 / volume);
    Vec3 ry = cross(z, x) * (1 / volume);
    Vec3 rz = cross(x, y) * (1 / volume);
    return {{rx.x, ry.x, rz.x},
            {rx.y, ry.y, rz.y},
            {rx.z, ry.z, rz.z},
            {-dot(rx, origin), -dot(ry, origin), -dot(rz, origin)}};
}

Vec3 Affine::scale() const {
    // Lengths lose the sign, so mirroring is put down to x alone: a scale of (1, -1, 1) comes back
    // as (-1, 1, 1), with a half turn about z from angles().
    float mirrored = dot(x, cross(y, z)) < 0 ? -1.0f : 1.0f;
    return {x.length() * mirrored, y.length(), z.length()};
}

Vec3 Affine::angles() const {
    Vec3 size = scale();
    if (size.x == 0 || size.y == 0 || size.z == 0) {
        return {};
    }
    Vec3 ux = x * (1 / size.x), uy = y * (1 / size.y), uz = z * (1 / size.z);
    // Rounding can push the value just past 1, where asin gives NaN.
    float sx = std::clamp(-uz.y, -1.0f, 1.0f);
    if (std::abs(sx) > 0.99999f) { // looking straight up or down: y and z turn about the same axis
        return Vec3(std::asin(sx), std::atan2(-ux.z, ux.x), 0) * (1 / degree);
    }
    return Vec3(std::asin(sx), std::atan2(uz.x, uz.z), std::atan2(ux.y, uy.y)) * (1 / degree);
}

} // namespace engine
