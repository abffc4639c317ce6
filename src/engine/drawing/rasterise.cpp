#include "engine/drawing/rasterise.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/texture.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace engine {

namespace {

// Twice the area of a triangle, negative for those that turn the other way.
float area(Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

void blend(std::uint8_t* to, const std::array<float, 4>& colour, Blend how) {
    float alpha = colour[3] / 255;
    for (std::size_t i = 0; i < 3; ++i) {
        float below = to[i] * (how == Blend::Add ? 1 : 1 - alpha);
        to[i] = static_cast<std::uint8_t>(std::min(255.0f, below + colour[i] * alpha));
    }
}

void drawTriangle(Image& image, const Texture& texture, Blend how,
                  const std::array<DrawVertex, 3>& corners) {
    const auto& [a, b, c] = corners;
    float all = area(a.position, b.position, c.position);
    if (all == 0) {
        return;
    }
    auto [left, right] = std::minmax({a.position.x, b.position.x, c.position.x});
    auto [top, bottom] = std::minmax({a.position.y, b.position.y, c.position.y});
    for (int y = std::max(0, static_cast<int>(top)); y < std::min(image.height, int(bottom) + 1);
         ++y) {
        for (int x = std::max(0, static_cast<int>(left)); x < std::min(image.width, int(right) + 1);
             ++x) {
            Vec2 here{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f};
            const std::array<float, 3> shares{area(b.position, c.position, here) / all,
                                              area(c.position, a.position, here) / all,
                                              area(a.position, b.position, here) / all};
            if (std::ranges::min(shares) < 0) {
                continue;
            }
            Vec2 place;
            std::array<float, 4> colour{};
            for (std::size_t i = 0; i < 3; ++i) {
                const DrawVertex& corner = corners[i];
                place = place + corner.texture * shares[i];
                const std::array<std::uint8_t, 4> tint{corner.colour.r, corner.colour.g,
                                                       corner.colour.b, corner.colour.a};
                for (std::size_t j = 0; j < 4; ++j) {
                    colour[j] += tint[j] * shares[i];
                }
            }
            int column = std::clamp(int(place.x * float(texture.width())), 0, texture.width() - 1);
            int row = std::clamp(int(place.y * float(texture.height())), 0, texture.height() - 1);
            const std::uint8_t* from =
                texture.pixels() + (std::ptrdiff_t(row) * texture.width() + column) * 4;
            for (std::size_t j = 0; j < 4; ++j) {
                colour[j] *= static_cast<float>(from[j]) / 255;
            }
            blend(image.at(x, y), colour, how);
        }
    }
}

} // namespace

Image rasterise(const DrawList& list, Vec2 size, float scale) {
    Image image(static_cast<int>(std::ceil(size.x * scale)),
                static_cast<int>(std::ceil(size.y * scale)));
    for (std::size_t alpha = 3; alpha < image.pixels.size(); alpha += 4) {
        image.pixels[alpha] = 255;
    }
    for (const DrawList::Call& call : list.calls()) {
        for (int i = call.firstIndex; i < call.firstIndex + call.indexCount; i += 3) {
            std::array<DrawVertex, 3> corners{};
            for (int j = 0; j < 3; ++j) {
                int vertex = list.indices()[static_cast<std::size_t>(i + j)];
                DrawVertex& corner = corners[static_cast<std::size_t>(j)];
                corner = list.vertices()[static_cast<std::size_t>(vertex)];
                corner.position = corner.position * scale;
            }
            drawTriangle(image, *call.texture, call.blend, corners);
        }
    }
    return image;
}

} // namespace engine
