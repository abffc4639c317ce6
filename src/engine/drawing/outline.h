#pragma once

#include "engine/values/vector.h"

#include <array>
#include <cstddef>

namespace engine {

struct Image;

// A convex shape around what can be seen of a picture, in shares of its width and height from the lower
// left corner. Trees and houses leave large corners empty, and those cost as much to paint as the rest.
struct Outline {
    std::array<Vec2, 8> corners{{{0, 0}, {0, 1}, {1, 1}, {1, 0}}};
    std::size_t count = 4;
    bool isOpaque = false; // nothing behind the picture can be seen
};

// The whole rectangle where cutting wouldn't spare much.
Outline outlineOf(const Image& image);

} // namespace engine
