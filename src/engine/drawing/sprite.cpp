#include "engine/drawing/sprite.h"

#include "engine/frame/thread_pool.h"

#include <algorithm>

namespace engine {

namespace {

// Half as large. Each pixel is the mean of four, weighted by their alpha: what can't be seen has no
// colour to give.
Image halved(const Image& image) {
    Image half((image.width + 1) / 2, (image.height + 1) / 2);
    for (int y = 0; y < half.height; ++y) {
        for (int x = 0; x < half.width; ++x) {
            int sums[4] = {};
            for (int i = 0; i < 4; ++i) {
                const std::uint8_t* from = image.at(std::min(2 * x + i % 2, image.width - 1),
                                                    std::min(2 * y + i / 2, image.height - 1));
                for (int c = 0; c < 3; ++c) {
                    sums[c] += from[c] * from[3];
                }
                sums[3] += from[3];
            }
            std::uint8_t* to = half.at(x, y);
            for (int c = 0; c < 3; ++c) {
                to[c] = static_cast<std::uint8_t>(sums[3] ? (sums[c] + sums[3] / 2) / sums[3] : 0);
            }
            to[3] = static_cast<std::uint8_t>((sums[3] + 2) / 4);
        }
    }
    return half;
}

// Smoothing mixes visible pixels with their invisible neighbours, which must therefore have a
// fitting colour.
Image withColouredRim(Image image) {
    const Image source = image;
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            if (source.at(x, y)[3] != 0) {
                continue;
            }
            int sums[4] = {};
            for (int ny = std::max(0, y - 1); ny <= std::min(y + 1, image.height - 1); ++ny) {
                for (int nx = std::max(0, x - 1); nx <= std::min(x + 1, image.width - 1); ++nx) {
                    const std::uint8_t* from = source.at(nx, ny);
                    for (int c = 0; c < 3; ++c) {
                        sums[c] += from[c] * from[3];
                    }
                    sums[3] += from[3];
                }
            }
            for (int c = 0; c < 3 && sums[3]; ++c) {
                image.at(x, y)[c] = static_cast<std::uint8_t>(sums[c] / sums[3]);
            }
        }
    }
    return image;
}

} // namespace

Sprite::Sprite(std::string name, int width, int height, MakePixels pixels, SpriteOptions options)
    : name_(std::move(name)), width_(width), height_(height),
      pixels_(std::make_shared<Pixels>(std::move(pixels))), options_(std::move(options)) {}

Sprite::Sprite(std::string name, Image image)
    : Sprite(std::move(name), image.width, image.height,
             [pixels = std::make_shared<Image>(std::move(image))] { return *pixels; },
             {.standsAlone = true}) {}

const Image& Sprite::Pixels::get() {
    std::call_once(made, [this] { image = withColouredRim(make()); });
    return image;
}

Task<> Sprite::prepare() const {
    return runOnPool([pixels = pixels_] { pixels->get(); });
}

const Region& Sprite::region(int level) const {
    level = std::clamp(level, 0, levels - 1);
    Atlas::Placed& placed = placed_[static_cast<std::size_t>(level)];
    if (!placed.texture) {
        Image smaller;
        const Image* image = &pixels_->get();
        for (int i = 0; i < level; ++i) {
            smaller = halved(*image);
            image = &smaller;
        }
        placed = options_.standsAlone ? Atlas::alone(*image) : atlas(options_.atlas).add(*image);
        // Another size is seldom wanted, and can be made again.
        pixels_ = std::make_shared<Pixels>(pixels_->make);
    }
    return placed.region;
}

Mesh Sprite::mesh() const {
    const Region& where = region();
    float x = static_cast<float>(width()) / pixelsPerUnit() / 2;
    float y = static_cast<float>(height()) / pixelsPerUnit() / 2;
    return {{{-x, -y}, {-x, y}, {x, y}, {x, -y}},
            {where.at({0, 0}), where.at({0, 1}), where.at({1, 1}), where.at({1, 0})},
            std::vector<Colour>(4),
            {0, 1, 2, 0, 2, 3}};
}

} // namespace engine
