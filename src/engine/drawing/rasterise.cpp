#include "engine/drawing/rasterise.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/texture.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <ranges>
#include <vector>

namespace engine {

namespace {

// Painted from front to back, so that nothing is spent on what is covered.
struct Pixel {
    std::array<float, 3> colour{};
    float open = 1; // the share of it through which one sees what lies behind
};
struct Canvas {
    int width;
    int height;
    std::vector<Pixel> pixels;
};

using Corners = std::array<DrawVertex, 3>;

// Twice the area of a triangle, negative for those that turn the other way.
float area(Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

// A value that changes evenly over a triangle, from what it is at the corners.
class Slope {
public:
    Slope(const Corners& corners, float a, float b, float c) {
        Vec2 origin = corners[0].position;
        Vec2 toB = corners[1].position - origin;
        Vec2 toC = corners[2].position - origin;
        float all = toB.x * toC.y - toB.y * toC.x;
        along_ = {((b - a) * toC.y - (c - a) * toB.y) / all,
                  ((c - a) * toB.x - (b - a) * toC.x) / all};
        start_ = a - along_.x * origin.x - along_.y * origin.y;
    }
    float at(Vec2 place) const { return start_ + along_.x * place.x + along_.y * place.y; }

private:
    float start_;
    Vec2 along_;
};

// The pixels whose middles lie between the two.
struct Range {
    Range(float from, float to, int size)
        : begin(std::max(0, static_cast<int>(std::ceil(from - 0.5f)))),
          end(std::min(size, static_cast<int>(std::floor(to - 0.5f)) + 1)) {}
    int begin;
    int end;
};

void drawTriangle(Canvas& canvas, const Texture& texture, Blend blend, const Corners& corners) {
    const auto& [a, b, c] = corners;
    auto [left, right] = std::minmax({a.position.x, b.position.x, c.position.x});
    auto [top, bottom] = std::minmax({a.position.y, b.position.y, c.position.y});
    const Range columns(left, right, canvas.width);
    const Range rows(top, bottom, canvas.height);
    if (columns.begin >= columns.end || rows.begin >= rows.end ||
        area(a.position, b.position, c.position) == 0) {
        return;
    }
    const Slope nearA(corners, 1, 0, 0);
    const Slope nearB(corners, 0, 1, 0);
    const Slope u(corners, a.texture.x, b.texture.x, c.texture.x);
    const Slope v(corners, a.texture.y, b.texture.y, c.texture.y);
    const std::array<Slope, 4> tint{Slope(corners, a.colour.r, b.colour.r, c.colour.r),
                                    Slope(corners, a.colour.g, b.colour.g, c.colour.g),
                                    Slope(corners, a.colour.b, b.colour.b, c.colour.b),
                                    Slope(corners, a.colour.a, b.colour.a, c.colour.a)};
    const auto width = static_cast<float>(texture.width());
    const auto height = static_cast<float>(texture.height());
    for (int y = rows.begin; y < rows.end; ++y) {
        for (int x = columns.begin; x < columns.end; ++x) {
            Pixel& to = canvas.pixels[static_cast<std::size_t>(y * canvas.width + x)];
            if (to.open <= 0) {
                continue;
            }
            const Vec2 here{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f};
            const float shareA = nearA.at(here);
            const float shareB = nearB.at(here);
            if (shareA < 0 || shareB < 0 || shareA + shareB > 1) {
                continue;
            }
            const int column = static_cast<int>(std::clamp(u.at(here) * width, 0.0f, width - 1));
            const int row = static_cast<int>(std::clamp(v.at(here) * height, 0.0f, height - 1));
            const std::uint8_t* from =
                texture.pixels() + (std::ptrdiff_t(row) * texture.width() + column) * 4;
            const float alpha = tint[3].at(here) * static_cast<float>(from[3]) / (255 * 255);
            for (std::size_t i = 0; i < 3; ++i) {
                to.colour[i] +=
                    tint[i].at(here) * static_cast<float>(from[i]) / 255 * alpha * to.open;
            }
            to.open *= blend == Blend::Add ? 1 : 1 - alpha;
        }
    }
}

} // namespace

Image rasterise(const DrawList& list, Vec2 size, float scale) {
    Image image(static_cast<int>(std::ceil(size.x * scale)),
                static_cast<int>(std::ceil(size.y * scale)));
    Canvas canvas{image.width, image.height, std::vector<Pixel>(image.pixels.size() / 4)};
    for (const DrawList::Call& call : std::views::reverse(list.calls())) {
        for (int i = call.firstIndex + call.indexCount - 3; i >= call.firstIndex; i -= 3) {
            Corners corners{};
            for (int j = 0; j < 3; ++j) {
                int vertex = list.indices()[static_cast<std::size_t>(i + j)];
                DrawVertex& corner = corners[static_cast<std::size_t>(j)];
                corner = list.vertices()[static_cast<std::size_t>(vertex)];
                corner.position = corner.position * scale;
            }
            drawTriangle(canvas, *call.texture, call.blend, corners);
        }
    }
    auto to = image.pixels.begin();
    for (const Pixel& pixel : canvas.pixels) {
        for (float channel : pixel.colour) {
            *to++ = static_cast<std::uint8_t>(std::min(channel + 0.5f, 255.0f));
        }
        *to++ = 255;
    }
    return image;
}

} // namespace engine
