#include "engine/drawing/image.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>

namespace engine {

Image::Image(int width, int height)
    : width(width), height(height), pixels(std::size_t(width) * std::size_t(height) * 4) {}

void move(Image& image, int right, int down) {
    const int width = image.width - std::abs(right);
    const int height = image.height - std::abs(down);
    if (width <= 0 || height <= 0 || (right == 0 && down == 0)) {
        return;
    }
    for (int i = 0; i < height; ++i) {
        const int row = down > 0 ? height - 1 - i : i; // no row goes over one that hasn't gone yet
        std::memmove(image.at(std::max(right, 0), row + std::max(down, 0)),
                     image.at(std::max(-right, 0), row + std::max(-down, 0)),
                     static_cast<std::size_t>(width) * 4);
    }
}

void copy(const Image& from, const PixelArea& area, Image& to) {
    for (int y = area.top; y < area.bottom && area.left < area.right; ++y) {
        std::memcpy(to.at(area.left, y), from.at(area.left, y),
                    static_cast<std::size_t>(area.right - area.left) * 4);
    }
}

void blacken(Image& image, const PixelArea& area) {
    for (int y = area.top; y < area.bottom && area.left < area.right; ++y) {
        std::uint8_t* row = image.at(area.left, y);
        for (int i = 0; i < (area.right - area.left) * 4; i += 4) {
            row[i] = row[i + 1] = row[i + 2] = 0;
            row[i + 3] = 255;
        }
    }
}

} // namespace engine
