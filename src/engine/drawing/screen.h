#pragma once

#include "engine/values/box.h"

namespace engine {

// The window's drawing surface, in pixels; positions count from its lower left corner. Without a
// window it is what a test says.
struct Screen {
    Vec2 size{1920, 1080};
    // What no notch and no system bar covers.
    Box safeArea{0, 0, 1920, 1080};

    void resize(Vec2 pixels) {
        size = pixels;
        safeArea = {0, 0, pixels.x, pixels.y};
    }
    friend bool operator==(const Screen&, const Screen&) = default;
};

Screen& screen();

} // namespace engine
