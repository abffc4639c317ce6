#include "game/videos/subtractive_random.h"

#include <cstdint>
#include <limits>

namespace game {

namespace {

constexpr int modulus = std::numeric_limits<int>::max();
constexpr int seedConstant = 161'803'398;
constexpr int lag = 34; // from one term of the recurrence to the other

int difference(int a, int b) {
    std::int64_t result = std::int64_t(a) - b;
    return static_cast<int>(result < 0 ? result + modulus : result);
}

} // namespace

SubtractiveRandom::SubtractiveRandom(int seed) {
    int previous = difference(seedConstant, seed);
    int current = 1;
    state_[Size - 1] = previous;
    for (int i = 1; i < Size; ++i) {
        int& place = state_[static_cast<std::size_t>(21 * i % Size - 1)];
        place = current;
        current = difference(previous, current);
        previous = place;
    }
    for (int round = 0; round < 4; ++round) {
        for (std::size_t i = 0; i < Size; ++i) {
            state_[i] = difference(state_[i], state_[(i + 31) % Size]);
        }
    }
}

double SubtractiveRandom::next() {
    auto place = static_cast<std::size_t>(at_);
    state_[place] = difference(state_[place], state_[(place + Size - lag) % Size]);
    at_ = (at_ + 1) % Size;
    return state_[place] * (1.0 / modulus);
}

int SubtractiveRandom::range(int from, int end) {
    return end > from ? from + static_cast<int>(next() * (end - from)) : from;
}

} // namespace game
