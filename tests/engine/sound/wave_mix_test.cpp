/*
 * Tests the mixing of waves into one stream of samples: soft changes, exact beginnings and ends,
 * loud sums and the release of songs. Each test starts tones, changes them and then listens, which
 * asks the mixer for samples as an output would. Listening keeps the loudest sample of the last
 * piece and the widest jump of the whole test, and a click would show as a jump.
 */
#include "engine/sound/wave_mix.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <memory>

using namespace engine;

namespace {

constexpr int shortPause = 4410; // samples of both ears in 0.05 seconds

class WaveMixTest : public testing::Test {
public:
    // A low tone, which itself hardly moves from one sample to the next.
    void start(int sound, bool isLooping = false, std::size_t cycles = 100) {
        constexpr std::size_t cycle = 1000;
        auto tone = std::make_shared<std::vector<std::int16_t>>();
        for (std::size_t i = 0; i < cycles * cycle; ++i) {
            // A cosine begins at its peak, so the very first sample is 10000. Its steepest step is
            // about 10000 * 2π / 1000, or 63.
            auto wave = static_cast<std::int16_t>(
                10000 * std::cos(2 * M_PI * static_cast<double>(i) / cycle));
            tone->insert(tone->end(), {wave, wave});
        }
        mix.start(sound, 1, isLooping);
        // At most 700 samples come back at a time, so the mixer has to ask again from where it got
        // to. At the end of the tone the piece is empty.
        mix.setWaves(sound, [tone](std::size_t from) {
            constexpr std::size_t piece = 700;
            std::size_t count = std::min(piece, tone->size() - from);
            return std::span<const std::int16_t>(*tone).subspan(from, count);
        });
    }
    void listen(int samples = shortPause) {
        std::vector<std::int16_t> next(static_cast<std::size_t>(samples));
        mix.fill(next);
        loudest = 0;
        // Both ears carry the same wave, so every second sample is enough. last_ outlives the
        // call, so a jump between two pieces counts as well.
        for (std::size_t i = 0; i < next.size(); i += 2) {
            widestJump = std::max(widestJump, std::abs(next[i] - last_));
            last_ = next[i];
            loudest = std::max(loudest, std::abs(next[i]));
        }
    }

    WaveMix mix;
    int loudest = 0;
    int widestJump = 0;

private:
    int last_ = 0;
};

TEST_F(WaveMixTest, NothingClicksWhenItChanges) {
    // Three cycles are 3000 samples for each ear and a piece takes 2205, so the seam of the loop
    // is crossed while listening.
    start(1, true, 3);
    listen();
    EXPECT_GT(loudest, 9000);
    mix.setPaused(1, true);
    // The sound fades out instead of breaking off. loudest tells only of the last piece, by which
    // time the fade must be over.
    listen();
    listen();
    listen();
    EXPECT_EQ(loudest, 0);
    mix.setPaused(1, false);
    listen();
    mix.setVolume(1, 0.3f);
    listen();
    listen();
    EXPECT_NEAR(loudest, 3000, 100);
    mix.setVolume(1, 1);
    listen();
    mix.stop(1);
    listen();
    listen();
    listen();
    EXPECT_EQ(loudest, 0);
    // The tone alone moves by about 63 at a step, so 120 leaves room for a fade but not for a cut.
    EXPECT_LT(widestJump, 120);
}

TEST_F(WaveMixTest, AnEffectIsHeardFromItsFirstSampleToItsLast) {
    // One cycle has 2000 samples for both ears: 2 and 1998 use them up, and the next 2 must be
    // silent. The full 10000 at once shows that a start has no fade.
    start(1, false, 1);
    listen(2);
    EXPECT_EQ(loudest, 10000);
    listen(1998);
    EXPECT_GT(loudest, 9900);
    listen(2);
    EXPECT_EQ(loudest, 0);
}

// While a video is shown, say.
TEST_F(WaveMixTest, AnEffectThatIsPausedBeforeItIsHeardWaitsInSilence) {
    start(1, false, 1);
    mix.setPaused(1, true);
    listen();
    EXPECT_EQ(loudest, 0);
    mix.setPaused(1, false);
    listen(2);
    EXPECT_EQ(loudest, 10000);
}

TEST_F(WaveMixTest, ThePeaksOfManyAtOnceAreBentAndNotCut) {
    for (int sound = 1; sound <= 4; ++sound) {
        start(sound);
    }
    listen();
    // Four peaks of 10000 add up to 40000, more than a sample can hold. The result stays under
    // 32767, where cut peaks would lie.
    EXPECT_GT(loudest, 30000);
    EXPECT_LT(loudest, 32767);
}

TEST_F(WaveMixTest, SongsThatEndWhileNobodyListensTakeNoMemory) {
    auto song = std::make_shared<int>();
    std::weak_ptr<int> known = song;
    mix.start(1, 1, true);
    // The pointer is moved into the function, so the mixer holds the only reference to the song.
    mix.setWaves(1,
                 [song = std::move(song)](std::size_t) { return std::span<const std::int16_t>(); });
    mix.stop(1);
    // No fill() has run since the stop, so starting the next song must itself let go of the old
    // one.
    mix.start(2, 1, true);
    EXPECT_TRUE(known.expired());
}

} // namespace
