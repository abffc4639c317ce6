#include "engine/drawing/outline.h"

#include "engine/drawing/image.h"

#include <algorithm>

namespace engine {

namespace {

constexpr float worthCutting = 0.9f; // more than that share of the rectangle isn't

struct Range {
    float from = 2;
    float to = -2;
    void add(float first, float last) {
        from = std::min(from, first);
        to = std::max(to, last);
    }
};

float areaOf(const Outline& shape) {
    float twice = 0;
    for (std::size_t i = 0; i < shape.count; ++i) {
        Vec2 a = shape.corners[i];
        Vec2 b = shape.corners[(i + 1) % shape.count];
        twice += b.x * a.y - a.x * b.y; // they run clockwise
    }
    return twice / 2;
}

} // namespace

// The narrowest octagon whose slanted sides are parallel to the picture's diagonals. Of each row it only
// needs the two ends.
Outline outlineOf(const Image& image) {
    Range x;
    Range y;
    Range sum;
    Range difference;
    // Smoothing lets a pixel be seen half a pixel around it.
    auto share = [](int pixel, int all) {
        return std::clamp(static_cast<float>(pixel) / static_cast<float>(all), 0.0f, 1.0f);
    };
    for (int row = 0; row < image.height; ++row) {
        auto isSeen = [&](int column) { return image.at(column, row)[3] != 0; };
        int first = 0;
        while (first < image.width && !isSeen(first)) {
            ++first;
        }
        if (first == image.width) {
            continue;
        }
        int last = image.width - 1;
        while (!isSeen(last)) {
            --last;
        }
        float left = share(first - 1, image.width);
        float right = share(last + 2, image.width);
        float bottom = 1 - share(row + 2, image.height);
        float top = 1 - share(row - 1, image.height);
        x.add(left, right);
        y.add(bottom, top);
        sum.add(left + bottom, right + top);
        difference.add(left - top, right - bottom);
    }
    if (x.from > x.to) {
        return {};
    }
    Outline shape;
    shape.count = 0;
    for (Vec2 corner : {Vec2{sum.from - y.from, y.from}, Vec2{x.from, sum.from - x.from},
                        Vec2{x.from, x.from - difference.from}, Vec2{y.to + difference.from, y.to},
                        Vec2{sum.to - y.to, y.to}, Vec2{x.to, sum.to - x.to},
                        Vec2{x.to, x.to - difference.to}, Vec2{y.from + difference.to, y.from}}) {
        if (shape.count == 0 || distance(corner, shape.corners[shape.count - 1]) > 0.001f) {
            shape.corners[shape.count++] = corner;
        }
    }
    if (areaOf(shape) < worthCutting) {
        return shape;
    }
    Outline whole;
    whole.isOpaque = true;
    for (std::size_t i = 3; i < image.pixels.size() && whole.isOpaque; i += 4) {
        whole.isOpaque = image.pixels[i] == 255;
    }
    return whole;
}

} // namespace engine
