#pragma once

#include "engine/values/vector.h"
#include "game/fwd.h"

namespace game {

// The farm is modelled in a space with x and z on the ground and y up, and seen from above its corner:
// larger x + z lies higher on the screen and farther away. Places on the screen are those of the map's
// camera, in units of the world; their z is the depth.
struct Isometric {
    // The ground's diagonals rise on the screen by this share of their width.
    static constexpr float Slope = 0.5f;

    static Vec3 IsoToScreen(Vec3 point);
    static Vec3 ScreenToIso(Vec3 point);

    // The depth by which something is sorted: that of an anchor within its box, given as shares of its
    // size, less the height of the box's top. What has the smaller value stands in front.
    static float depthOf(Vec3 position, Vec3 size, Vec3 anchor);
    // That of whatever stands on the ground there.
    static float depthOfStanding(Vec3 foot) { return IsoToScreen(foot).z - 0.86f; }
};

} // namespace game
