#pragma once

#include "engine/values/random.h"

#include <algorithm>

namespace match3 {

// Draws the same for ever, from when it is made until it goes: of a list the element at `pick`, or
// the last one; as a chance `value`.
class FixedChance : public RandomSource {
public:
    explicit FixedChance(int pick, float value = 0) : pick_(pick), value_(value) {}

    int range(int from, int end) override { return std::min(from + pick_, end - 1); }
    float value() override { return value_; }

private:
    int pick_;
    float value_;
    GlobalRandomScope scope_{*this};
};

} // namespace match3
