#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

struct PixelArea {
    int left = 0;
    int top = 0;
    int right = 0;
    int bottom = 0;
};

// Decoded pixels: red, green, blue and alpha bytes (not premultiplied), row by row from the top.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;

    Image() = default;
    Image(int width, int height);

    std::uint8_t* at(int x, int y) {
        return &pixels[(std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4];
    }
    const std::uint8_t* at(int x, int y) const { return const_cast<Image*>(this)->at(x, y); }
};

// What comes into view shows no longer what belongs there.
void move(Image& image, int right, int down);
void copy(const Image& from, const PixelArea& area, Image& to);
void blacken(Image& image, const PixelArea& area);

} // namespace engine
