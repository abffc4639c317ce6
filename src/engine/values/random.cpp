#include "engine/values/random.h"

namespace engine {

namespace {

SeededRandom seeded(0x5eed);
RandomSource* current = &seeded;

} // namespace

SeededRandom::SeededRandom(std::uint64_t seed) : state_(seed) {}
SeededRandom::SeededRandom() : SeededRandom(newSeed()) {}

// SplitMix64: equally good from any seed, also from 0 and from neighbouring ones.
std::uint64_t SeededRandom::next() {
    state_ += 0x9e3779b97f4a7c15ull;
    std::uint64_t z = state_;
    z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9ull;
    z = (z ^ (z >> 27)) * 0x94d049bb133111ebull;
    return z ^ (z >> 31);
}

int SeededRandom::range(int from, int end) {
    if (end <= from) {
        return from;
    }
    auto size = static_cast<std::uint64_t>(static_cast<std::int64_t>(end) - from);
    // The upper 32 bits scaled to the range: the bias is below one in a million for any range here.
    return static_cast<int>(from + static_cast<std::int64_t>(((next() >> 32) * size) >> 32));
}

float SeededRandom::value() {
    return static_cast<float>(next() >> 40) / static_cast<float>((1u << 24) - 1);
}

RandomSource& globalRandom() { return *current; }

void seedGlobalRandom(std::uint64_t seed) { seeded = SeededRandom(seed); }

std::uint64_t newSeed() {
    auto high = static_cast<std::uint64_t>(current->range(0, 0x7fffffff));
    auto low = static_cast<std::uint64_t>(current->range(0, 0x7fffffff));
    return high << 32 | low;
}

GlobalRandomScope::GlobalRandomScope(RandomSource& source) : previous_(current) {
    current = &source;
}

GlobalRandomScope::~GlobalRandomScope() { current = previous_; }

} // namespace engine
