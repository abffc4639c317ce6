#pragma once

#include <cstdint>
#include <cstdlib>

namespace game {

// What is being made in one place of the farm: a crop, milk, flour.
//
// Whoever finishes it for crystals may have to buy some first. When he comes back from the shop, it can be
// done, and the next one begun in its place, which he never asked for. Its times alone don't tell, since
// each answer of the server moves them a little; but the next one is done at least its whole duration later.
struct Production {
    std::int64_t endTime = 0;
    std::int64_t duration = 0;

    bool isSameAs(const Production& seen) const {
        return std::abs(endTime - seen.endTime) < duration / 2;
    }
    bool operator==(const Production&) const = default;
};

} // namespace game
