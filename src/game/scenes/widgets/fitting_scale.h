#pragma once

#include "engine/ui/rectangle.h"

#include <algorithm>

namespace game {

// Layouts are made for a screen of 16:9. What is too wide for a squarer one becomes smaller by this;
// where there is room it stays as it is.
inline float fittingScale(const engine::Rectangle& screen, float neededWidth) {
    return std::min(1.0f, screen.box().width() / neededWidth);
}

} // namespace game
