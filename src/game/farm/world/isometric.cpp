#include "game/farm/world/isometric.h"

namespace game {

namespace {

// A turn by 45 degrees about the vertical, then a tilt by 30 towards the viewer.
constexpr Vec3 Right{0.707107f, 0, -0.707107f};
constexpr Vec3 Up{0.353553f, 0.866025f, 0.353553f};
constexpr Vec3 Away{0.612372f, -0.5f, 0.612372f};

constexpr float along(Vec3 axis, Vec3 point) {
    return axis.x * point.x + axis.y * point.y + axis.z * point.z;
}

} // namespace

Vec3 Isometric::IsoToScreen(Vec3 point) {
    return {along(Right, point), along(Up, point), along(Away, point)};
}

Vec3 Isometric::ScreenToIso(Vec3 point) { return Right * point.x + Up * point.y + Away * point.z; }

float Isometric::depthOf(Vec3 position, Vec3 size, Vec3 anchor) {
    Vec3 point =
        position - size * 0.5f + Vec3(size.x * anchor.x, size.y * anchor.y, size.z * anchor.z);
    return IsoToScreen(point).z - (position.y + size.y / 2);
}

} // namespace game
