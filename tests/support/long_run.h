#pragma once

#include <gtest/gtest.h>

#include <cstdint>
#include <cstdlib>
#include <functional>
#include <string>

// Random play finds most when it lasts. It does so in release builds, which .ci/run tests; daily work
// and the sanitizers get a few seconds of it.
#ifdef NDEBUG
constexpr bool runsInFull = true;
#else
constexpr bool runsInFull = false;
#endif

// How many are played. Not for how long, or a busy machine would test less than an idle one.
struct Seeds {
    int inFull = 1;
    int otherwise = 1;
};

// Plays the seeds from 1 on until a test has failed, which then names its seed. `SEED=7
// build/dev/…_tests --gtest_filter=…` plays that one alone. Answers whether all were played.
inline bool playSeeds(Seeds seeds, const std::function<void(std::uint64_t seed)>& play) {
    const char* only = std::getenv("SEED");
    std::uint64_t first = only ? std::strtoull(only, nullptr, 10) : 1;
    int count = only ? 1 : runsInFull ? seeds.inFull : seeds.otherwise;
    for (std::uint64_t seed = first; count > 0 && !testing::Test::HasFailure(); ++seed, --count) {
        SCOPED_TRACE("SEED=" + std::to_string(seed));
        play(seed);
    }
    return !only && count == 0;
}
