#pragma once

#include "engine/values/random.h"

#include <array>

namespace game {

// Knuth's subtractive generator, as each version of the game has had it: a series of videos that was
// begun with another one goes on with the prizes that the player has seen.
class SubtractiveRandom final : public engine::RandomSource {
public:
    explicit SubtractiveRandom(int seed);

    using RandomSource::range;
    int range(int from, int end) override;
    float value() override { return static_cast<float>(next()); }

private:
    static constexpr int Size = 55;

    double next(); // from 0 up to, but without, 1

    std::array<int, Size> state_{};
    int at_ = 0;
};

} // namespace game
