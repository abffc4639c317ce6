#pragma once

#include "engine/values/vector.h"
#include "game/farm/world/ser_world.h"
#include "game/fwd.h"

#include <array>
#include <optional>
#include <vector>

namespace game {

// The land that the camera may show: a diamond on the screen, whose sides move outwards as the days
// pass. A side without a border holds nobody.
class CameraBorders {
public:
    using CameraBorder = SerCameraBorderInfo::CameraBorder;

    // Of each side's borders the one with the latest day that has come. Sides without one keep theirs.
    void setDay(const std::vector<SerCameraBorderInfo>& borders, int day);

    // The nearest middle for a view of that half width and height. What looks out over a side by less
    // than `overshoot` may stay.
    Vec2 fixPosition(Vec2 middle, Vec2 half, float overshoot) const;

private:
    // y = slope * x + height
    struct Line {
        float slope;
        float height;
        std::optional<Vec2> crossing(const std::optional<Line>& other) const;
        Vec2 nearestTo(Vec2 point) const;
    };
    const std::optional<Line>& line(CameraBorder side) const {
        return lines_[static_cast<std::size_t>(side)];
    }
    std::optional<Vec2> corner(CameraBorder a, CameraBorder b) const;

    std::array<std::optional<Line>, 4> lines_;
};

} // namespace game
