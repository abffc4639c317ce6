#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace game {

// How everything that a player owns is counted. Amounts come from stored and received data: a
// negative one changes nothing, no balance falls below 0, and none runs over.

inline int increased(int balance, int amount) {
    std::int64_t sum = std::int64_t(balance) + std::max(amount, 0);
    return static_cast<int>(std::min<std::int64_t>(sum, std::numeric_limits<int>::max()));
}

inline int decreased(int balance, int amount) {
    return amount <= 0 ? balance : std::max(balance - std::min(amount, std::max(balance, 0)), 0);
}

} // namespace game
