#include "engine/drawing/rasterise.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/pixel_channels.h"
#include "engine/frame/thread_pool.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace engine {

namespace {

using Corners = std::array<DrawVertex, 3>;

struct Point {
    double x;
    double y;
};

// Cards round places as finely, too. What moves by whole pixels then looks the same there.
Point rounded(Vec2 place) {
    constexpr double steps = 1024;
    return {std::round(place.x * steps) / steps, std::round(place.y * steps) / steps};
}

// The first pixel whose middle lies behind that place.
int pixelBehind(double place) {
    // Its ceiling, but quicker than the library's: this happens twice for each row.
    double middle = std::clamp(place, -1e6, 1e6) - 0.5;
    int pixel = static_cast<int>(middle);
    return pixel + (pixel < middle);
}

// Neighbours both reckon from the upper end of their common edge, and so agree on each of its pixels.
class Edge {
public:
    Edge(Point upper, Point lower)
        : upper_(upper), slope_((lower.x - upper.x) / (lower.y - upper.y)) {}
    int pixelBehindIt(int y) const { return pixelBehind(upper_.x + (y + 0.5 - upper_.y) * slope_); }

private:
    Point upper_;
    double slope_;
};

// A value along a row, in steps so fine that their rounding never adds up.
class Along {
public:
    // The limits are for triangles so narrow that nothing in them can be reckoned.
    Along(double start, double step) : now_(fine(start)), step_(fine(step)) {}

    bool staysWithin(int end, int steps) const {
        std::int64_t last = now_ + step_ * (steps - 1);
        return std::min(now_, last) >= 0 && std::max(now_, last) < std::int64_t(end) << 32;
    }
    bool isLevel() const { return step_ == 0; }
    void next() { now_ += step_; }
    int whole() const { return static_cast<int>(now_ >> 32); }
    std::uint16_t rest() const { return static_cast<std::uint8_t>(now_ >> 24); } // of 256

private:
    static std::int64_t fine(double value) {
        return static_cast<std::int64_t>(std::clamp(value, -65536.0, 65536.0) * 4294967296.0);
    }

    std::int64_t now_;
    std::int64_t step_;
};

// How values that are given at its corners change over a triangle.
class Slopes {
public:
    explicit Slopes(const std::array<Point, 3>& places)
        : origin_(places[0]), toB_{places[1].x - origin_.x, places[1].y - origin_.y},
          toC_{places[2].x - origin_.x, places[2].y - origin_.y},
          area_(toB_.x * toC_.y - toB_.y * toC_.x) {}
    bool isFlat() const { return area_ == 0; }

    struct Value {
        double atOrigin;
        double right; // for each pixel
        double down;
    };
    Value of(double a, double b, double c) const {
        const double right = ((b - a) * toC_.y - (c - a) * toB_.y) / area_;
        const double down = ((c - a) * toB_.x - (b - a) * toC_.x) / area_;
        // What is level but for rounding is painted more quickly.
        return {a, std::abs(right) < 1e-6 ? 0 : right, down};
    }
    // From the middle of that pixel to the right.
    Along along(const Value& value, int x, int y) const {
        return {value.atOrigin + value.right * (x + 0.5 - origin_.x) +
                    value.down * (y + 0.5 - origin_.y),
                value.right};
    }

private:
    Point origin_;
    Point toB_;
    Point toC_;
    double area_; // twice that
};

// Where colours are taken from.
struct Source {
    const std::uint8_t* pixels;
    int width;
    int height;
    std::ptrdiff_t pitch = std::ptrdiff_t(width) * 4;

    // Smoothing never looks beyond the rim.
    Channels atRim(const Along& x, const Along& y) const {
        auto read = [&](int right, int down) {
            return readPixel(pixels + std::clamp(y.whole() + down, 0, height - 1) * pitch +
                             std::clamp(x.whole() + right, 0, width - 1) * 4);
        };
        return between(between(read(0, 0), read(0, 1), y.rest()),
                       between(read(1, 0), read(1, 1), y.rest()), x.rest());
    }
};

struct NoTint {
    Channels next(Channels pixel) { return pixel; }
};

struct Tint {
    Channels colour;
    Channels next(Channels pixel) { return dividedBy255(pixel * colour); }
};

struct ChangingTint {
    std::array<Along, 4> colour;
    Channels next(Channels pixel) {
        Channels now{};
        for (std::size_t i = 0; i < 4; ++i) {
            now[i] = static_cast<std::uint16_t>(std::clamp(colour[i].whole(), 0, 255));
            colour[i].next();
        }
        return dividedBy255(pixel * now);
    }
};

inline void mix(std::uint8_t* to, Channels pixel) {
    const std::uint16_t alpha = pixel[3];
    if (alpha == 0) {
        return;
    }
    pixel[3] = 255; // whatever is painted into stays opaque
    if (alpha == 255) {
        writePixel(to, pixel);
    } else {
        writePixel(to, dividedBy255(pixel * alpha +
                                    readPixel(to) * static_cast<std::uint16_t>(255 - alpha)));
    }
}

template <class T>
void paintRow(std::uint8_t* to, int count, const Source& from, Along x, Along y, T tint) {
    const bool isInside =
        x.staysWithin(from.width - 1, count) && y.staysWithin(from.height - 1, count);
    // Most pictures stand upright, and shades have one colour: both go quicker.
    if (isInside && y.isLevel()) {
        const std::uint8_t* row = from.pixels + y.whole() * from.pitch;
        const std::uint16_t down = y.rest();
        auto pixel = [&] { return smoothPixel(row + x.whole() * 4, from.pitch, x.rest(), down); };
        if (x.isLevel()) {
            for (const Channels even = pixel(); count > 0; --count, to += 4) {
                mix(to, tint.next(even));
            }
        }
        for (; count > 0; --count, to += 4, x.next()) {
            mix(to, tint.next(pixel()));
        }
        return;
    }
    for (; count > 0; --count, to += 4, x.next(), y.next()) {
        Channels pixel = isInside
                             ? smoothPixel(from.pixels + y.whole() * from.pitch + x.whole() * 4,
                                           from.pitch, x.rest(), y.rest())
                             : from.atRim(x, y);
        mix(to, tint.next(pixel));
    }
}

// Calls `paint` with the first pixel of each row and how many there are.
template <class Paint>
void eachRow(std::array<Point, 3> corners, const PixelArea& part, Paint paint) {
    std::ranges::sort(corners, {}, &Point::y);
    const auto& [upper, middle, lower] = corners;
    const int turn = pixelBehind(middle.y);
    const Edge whole(upper, lower);
    const Edge aboveTurn(upper, middle);
    const Edge belowTurn(middle, lower);
    const int end = std::min(pixelBehind(lower.y), part.bottom);
    for (int y = std::max(pixelBehind(upper.y), part.top); y < end; ++y) {
        const int a = whole.pixelBehindIt(y);
        const int b = (y < turn ? aboveTurn : belowTurn).pixelBehindIt(y);
        const int left = std::max(std::min(a, b), part.left);
        const int right = std::min(std::max(a, b), part.right);
        if (left < right) {
            paint(left, y, right - left);
        }
    }
}

void paint(const Corners& corners, const Source& from, const PixelArea& part, Image& to) {
    const std::array<Point, 3> places{rounded(corners[0].position), rounded(corners[1].position),
                                      rounded(corners[2].position)};
    const Slopes slopes(places);
    if (slopes.isFlat()) {
        return;
    }
    auto slope = [&](auto value) {
        return slopes.of(value(corners[0]), value(corners[1]), value(corners[2]));
    };
    const Slopes::Value fromX =
        slope([&](const DrawVertex& v) { return v.texture.x * double(from.width) - 0.5; });
    const Slopes::Value fromY =
        slope([&](const DrawVertex& v) { return v.texture.y * double(from.height) - 0.5; });
    auto paintTinted = [&](auto tintAt) {
        eachRow(places, part, [&](int x, int y, int count) {
            paintRow(to.at(x, y), count, from, slopes.along(fromX, x, y), slopes.along(fromY, x, y),
                     tintAt(x, y));
        });
    };
    const DrawVertex::Bytes colour = corners[0].colour;
    if (colour != corners[1].colour || colour != corners[2].colour) {
        const Slopes::Value r = slope([](const DrawVertex& v) { return v.colour.r + 0.5; });
        const Slopes::Value g = slope([](const DrawVertex& v) { return v.colour.g + 0.5; });
        const Slopes::Value b = slope([](const DrawVertex& v) { return v.colour.b + 0.5; });
        const Slopes::Value a = slope([](const DrawVertex& v) { return v.colour.a + 0.5; });
        paintTinted([&](int x, int y) {
            return ChangingTint{{slopes.along(r, x, y), slopes.along(g, x, y),
                                 slopes.along(b, x, y), slopes.along(a, x, y)}};
        });
    } else if (colour != DrawVertex::Bytes{255, 255, 255, 255}) {
        const Tint tint{{colour.r, colour.g, colour.b, colour.a}};
        paintTinted([&](int, int) { return tint; });
    } else {
        paintTinted([](int, int) { return NoTint(); });
    }
}

void paintCalls(const DrawList& list, std::size_t firstCall, std::size_t endCall, float scale,
                const PixelArea& part, Image& to) {
    for (std::size_t i = firstCall; i < endCall; ++i) {
        const DrawList::Call& call = list.calls()[i];
        const Source from{call.texture->pixels(), call.texture->width(), call.texture->height()};
        const int* indices = list.indices().data() + call.firstIndex;
        for (int t = 0; t + 2 < call.indexCount; t += 3) {
            auto corner = [&](int at) -> const DrawVertex& {
                return list.vertices()[static_cast<std::size_t>(indices[t + at])];
            };
            auto isBeside = [&](float Vec2::*side, int begin, int end) {
                auto [least, most] = std::minmax(
                    {corner(0).position.*side, corner(1).position.*side, corner(2).position.*side});
                return most * scale <= static_cast<float>(begin) ||
                       least * scale >= static_cast<float>(end);
            };
            if (isBeside(&Vec2::y, part.top, part.bottom) ||
                isBeside(&Vec2::x, part.left, part.right)) {
                continue;
            }
            Corners corners{corner(0), corner(1), corner(2)};
            for (DrawVertex& scaled : corners) {
                scaled.position = scaled.position * scale;
            }
            paint(corners, from, part, to);
        }
    }
}

} // namespace

void inBands(const std::vector<PixelArea>& parts, const std::function<void(PixelArea)>& paint) {
    constexpr int worthSharing = 150'000; // pixels; less is painted before another thread has woken
    std::vector<PixelArea> bands;
    int pixels = 0;
    for (const PixelArea& part : parts) {
        const int width = std::max(part.right - part.left, 0);
        const int height = std::max(part.bottom - part.top, 0);
        const int count = width * height / worthSharing + 1;
        for (int i = 0; i < count; ++i) {
            bands.push_back({part.left, part.top + height * i / count, part.right,
                             part.top + height * (i + 1) / count});
        }
        pixels += width * height;
    }
    if (pixels < worthSharing) {
        std::ranges::for_each(bands, paint);
    } else {
        shareWork(static_cast<int>(bands.size()),
                  [&](int i) { paint(bands[static_cast<std::size_t>(i)]); });
    }
}

Image rasterise(const DrawList& list, Vec2 size, float scale) {
    Image image(static_cast<int>(std::ceil(size.x * scale)),
                static_cast<int>(std::ceil(size.y * scale)));
    inBands({{0, 0, image.width, image.height}}, [&](const PixelArea& band) {
        blacken(image, band);
        paintCalls(list, 0, list.calls().size(), scale, band, image);
    });
    return image;
}

void rasterise(const DrawList& list, std::size_t firstCall, std::size_t endCall,
               const PixelArea& part, Image& to) {
    paintCalls(list, firstCall, endCall, 1, part, to);
}

void rasterise(const Image& image, Vec2 place, Vec2 size, const PixelArea& part, Image& to) {
    const Source from{image.pixels.data(), image.width, image.height};
    auto corner = [&](float x, float y) {
        return DrawVertex{place + Vec2{size.x * x, size.y * y}, {255, 255, 255, 255}, {x, y}};
    };
    paint({corner(0, 0), corner(1, 0), corner(1, 1)}, from, part, to);
    paint({corner(0, 0), corner(1, 1), corner(0, 1)}, from, part, to);
}

} // namespace engine
