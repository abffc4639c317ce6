/*
 * Rounds drawn positions to cells, formats points and measures the angle from one point to
 * another.
 */
#include "match3/board/model/point.h"

#include <fmt/format.h>

#include <cmath>
#include <numbers>

namespace match3 {

Point::Point(Vec2 position)
    : x(static_cast<int>(std::nearbyint(position.x))),
      y(static_cast<int>(std::nearbyint(position.y))) {}

// atan2 counts counterclockwise from the x axis, so it is subtracted from 90 degrees; adding 360
// keeps fmod's input positive. Straight left: 90 - 180 + 360 = 270. Equal points give 90.
float Point::getYAxisAngleToPoint(Point p) const {
    double fromXAxis = std::atan2(static_cast<double>(p.y - y), static_cast<double>(p.x - x));
    double degrees = (std::numbers::pi / 2 - fromXAxis) * 180 / std::numbers::pi + 360;
    return std::fmod(static_cast<float>(degrees), 360.0F);
}

std::string Point::ToString() const { return fmt::format("({} {})", x, y); }

} // namespace match3
