#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// A 128-bit identifier, unique across devices.
struct Guid {
    std::array<std::uint8_t, 16> bytes{};

    // Drawn from the system's entropy, not from the game's random numbers, which a seed repeats.
    static Guid make();
    // 32 hexadecimal digits, plain or grouped 8-4-4-4-12, perhaps in braces or parentheses. The
    // all-zero identifier for any other text.
    static Guid parse(std::string_view text);

    // Grouped, in lower case.
    std::string toString() const;
    bool isZero() const { return *this == Guid(); }

    friend bool operator==(const Guid&, const Guid&) = default;
};

} // namespace engine
