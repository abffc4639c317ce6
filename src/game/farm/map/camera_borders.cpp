#include "game/farm/map/camera_borders.h"

#include "engine/values/log.h"
#include "game/farm/world/isometric.h"

#include <algorithm>

namespace game {

std::optional<Vec2> CameraBorders::Line::crossing(const std::optional<Line>& other) const {
    if (!other || other->slope == slope) {
        return std::nullopt;
    }
    float x = (other->height - height) / (slope - other->slope);
    return Vec2{x, height + slope * x};
}

Vec2 CameraBorders::Line::nearestTo(Vec2 point) const {
    float x = (point.x + point.y * slope - slope * height) / (1 + slope * slope);
    return {x, height + slope * x};
}

std::optional<Vec2> CameraBorders::corner(CameraBorder a, CameraBorder b) const {
    return line(a) ? line(a)->crossing(line(b)) : std::nullopt;
}

void CameraBorders::setDay(const std::vector<SerCameraBorderInfo>& borders, int day) {
    std::array<const SerCameraBorderInfo*, 4> valid{};
    for (const SerCameraBorderInfo& border : borders) {
        auto side = static_cast<std::size_t>(border.type);
        if (side >= valid.size()) {
            logError("A camera border has no known side");
            continue;
        }
        const SerCameraBorderInfo*& kept = valid[side];
        if (border.minDay <= day && (!kept || border.minDay > kept->minDay)) {
            kept = &border;
        }
    }
    for (std::size_t side = 0; side < valid.size(); ++side) {
        if (valid[side]) {
            Vec3 point = Isometric::IsoToScreen(valid[side]->position);
            bool rises =
                valid[side]->type == CameraBorder::Top || valid[side]->type == CameraBorder::Bottom;
            float slope = rises ? Isometric::Slope : -Isometric::Slope;
            lines_[side] = Line{slope, point.y - slope * point.x};
        }
    }
}

Vec2 CameraBorders::fixPosition(Vec2 middle, Vec2 half, float overshoot) const {
    using enum CameraBorder;
    // The view's sides keep away from the diamond's corners.
    float acrossX = half.y / Isometric::Slope + half.x;
    float acrossY = half.x * Isometric::Slope + half.y;
    auto hold = [](float& value, float low, float high) {
        value = std::min(std::max(value, low), high);
    };
    if (auto left = corner(Top, Left), right = corner(Bottom, Right); left && right) {
        hold(middle.x, left->x + acrossX, right->x - acrossX);
    }
    if (auto low = corner(Bottom, Left), high = corner(Top, Right); low && high) {
        hold(middle.y, low->y + acrossY, high->y - acrossY);
    }

    // Then the view's corners keep away from its sides.
    Vec2 moved = middle;
    auto keepIn = [&](CameraBorder side, Vec2 corner, bool staysBelow) {
        const std::optional<Line>& border = line(side);
        if (!border) {
            return;
        }
        float above = corner.y - (border->height + border->slope * corner.x);
        if (staysBelow ? above <= 0 : above >= 0) {
            return;
        }
        Vec2 back = border->nearestTo(corner) - corner;
        float length = back.length();
        if (length > overshoot) {
            moved += back * ((length - overshoot) / length);
        }
    };
    keepIn(Top, middle + Vec2{-half.x, half.y}, true);
    keepIn(Bottom, middle + Vec2{half.x, -half.y}, false);
    keepIn(Left, middle + Vec2{-half.x, -half.y}, false);
    keepIn(Right, middle + Vec2{half.x, half.y}, true);
    return moved;
}

} // namespace game
