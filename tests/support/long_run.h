#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <cstdint>
#include <cstdlib>
#include <functional>

// Random play finds most when it lasts. It does so in release builds, which .ci/run tests; daily work
// and the sanitizers get a few seconds of it.
#ifdef NDEBUG
constexpr bool runsInFull = true;
#else
constexpr bool runsInFull = false;
#endif

// Plays one seed after another until the time is over or a test has failed, which then names the
// seed. `SEED=7 build/dev/…_tests --gtest_filter=…` plays that one alone.
inline void playSeeds(const std::function<void(std::uint64_t seed)>& play,
                      std::chrono::seconds inFull = std::chrono::seconds(30),
                      std::chrono::seconds otherwise = std::chrono::seconds(2)) {
    const char* only = std::getenv("SEED");
    std::uint64_t seed = only ? std::strtoull(only, nullptr, 10) : 1;
    auto end = std::chrono::steady_clock::now() + (runsInFull ? inFull : otherwise);
    do {
        SCOPED_TRACE("SEED=" + std::to_string(seed));
        play(seed++);
    } while (!only && !testing::Test::HasFailure() && std::chrono::steady_clock::now() < end);
}
