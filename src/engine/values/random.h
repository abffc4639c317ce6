#pragma once

#include <cstdint>

namespace engine {

// Where chance comes from. Whoever draws takes a source, so that one seed replays a whole game and a
// test can write down its draws.
class RandomSource {
public:
    virtual ~RandomSource() = default;

    // A uniform integer from `from` up to, but without, `end`; `from` when the range is empty.
    virtual int range(int from, int end) = 0;
    // A uniform float with both ends, 0 and 1, included.
    virtual float value() = 0;

    int below(int end) { return range(0, end); }
    float range(float from, float to) { return from + (to - from) * value(); }
};

// A generator of its own, which may be copied to foresee or repeat its draws.
class SeededRandom final : public RandomSource {
public:
    explicit SeededRandom(std::uint64_t seed);
    SeededRandom();

    using RandomSource::range;
    int range(int from, int end) override;
    float value() override;

private:
    std::uint64_t next();
    std::uint64_t state_;
};

// The engine's global generator. Every generator made without a seed takes one from it, so seeding
// it fixes all chance in the process.
RandomSource& globalRandom();
void seedGlobalRandom(std::uint64_t seed);
std::uint64_t newSeed();

// Puts another source in the global generator's place while it lives: scripted draws in a test, or a
// simulation that must not disturb the game's own sequence.
class GlobalRandomScope {
public:
    explicit GlobalRandomScope(RandomSource& source);
    ~GlobalRandomScope();
    GlobalRandomScope(const GlobalRandomScope&) = delete;
    GlobalRandomScope& operator=(const GlobalRandomScope&) = delete;

private:
    RandomSource* previous_;
};

} // namespace engine
