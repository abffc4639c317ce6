#pragma once

namespace engine {

// Red, green, blue and alpha from 0 to 1, not premultiplied.
struct Colour {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    friend constexpr bool operator==(Colour, Colour) = default;
    friend constexpr Colour operator*(Colour x, Colour y) {
        return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
    }
    constexpr Colour withAlpha(float alpha) const { return {r, g, b, alpha}; }
    static constexpr Colour fromBytes(int r, int g, int b, int a = 255) {
        return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
    }
};

} // namespace engine
