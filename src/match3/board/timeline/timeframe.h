#pragma once

namespace match3 {

// A span of milliseconds.
struct Timeframe {
    int from = 0;
    int to = 0;

    constexpr int duration() const { return to - from; }
    friend constexpr bool operator==(Timeframe, Timeframe) = default;
};

} // namespace match3
