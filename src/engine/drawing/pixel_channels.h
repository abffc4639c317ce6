#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>

namespace engine {

// Red, green, blue and alpha, each from 0 to 255, side by side: one operation of the processor works on all
// of them. There is room for two pixels, and for the product of two channels.
using Channels = std::uint16_t __attribute__((vector_size(16)));

inline Channels readTwoPixels(const std::uint8_t* from) {
    std::uint8_t __attribute__((vector_size(8))) bytes;
    std::memcpy(&bytes, from, 8);
    return __builtin_convertvector(bytes, Channels);
}

inline Channels readPixel(const std::uint8_t* from) {
    std::uint8_t __attribute__((vector_size(8))) bytes{};
    std::memcpy(&bytes, from, 4);
    return __builtin_convertvector(bytes, Channels);
}

inline void writePixel(std::uint8_t* to, Channels pixel) {
    auto bytes = __builtin_convertvector(pixel, std::uint8_t __attribute__((vector_size(8))));
    std::memcpy(to, &bytes, 4);
}

// Of the product of two channels.
inline Channels dividedBy255(Channels product) {
    product += 128;
    return (product + (product >> 8)) >> 8;
}

// Between two neighbours; `way` goes from 0 to 255 of 256.
inline Channels between(Channels a, Channels b, std::uint16_t way) {
    return (a * static_cast<std::uint16_t>(256 - way) + b * way + 128) >> 8;
}

// The four pixels around a place, each by how near it is. The lower two are `pitch` bytes behind the others.
inline Channels smoothPixel(const std::uint8_t* upperLeft, std::ptrdiff_t pitch,
                            std::uint16_t right, std::uint16_t down) {
    Channels both = between(readTwoPixels(upperLeft), readTwoPixels(upperLeft + pitch), down);
    return between(both, __builtin_shufflevector(both, both, 4, 5, 6, 7, 4, 5, 6, 7), right);
}

} // namespace engine
