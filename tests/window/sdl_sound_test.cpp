#include "window/sdl_sound.h"

#include "engine/sound/sound_mixer.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <thread>

#include <SDL2/SDL_mixer.h>

using namespace engine;

namespace {

// On a device that plays to nobody, at the pace of a true one.
class SdlSoundTest : public EngineTest {
public:
    SdlSoundTest() {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        soundMixer().setOutput(openSdlSound());
        Mix_SetPostMix(listen, this);
    }
    ~SdlSoundTest() override { Mix_SetPostMix(nullptr, nullptr); }

    bool comesTo(bool isHeard) {
        for (int wait = 0; wait < 500 && isHeard_ != isHeard; ++wait) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return isHeard_ == isHeard;
    }

private:
    static void listen(void* test, Uint8* waves, int bytes) {
        static_cast<SdlSoundTest*>(test)->isHeard_ =
            std::any_of(waves, waves + bytes, [](Uint8 byte) { return byte != 0; });
    }

    std::atomic<bool> isHeard_ = false;
};

TEST_F(SdlSoundTest, WhatTheMixerPlaysIsHeardOnceItIsDecoded) {
    std::shared_ptr<const SoundClip> song = findSound("music/farm");
    ASSERT_TRUE(song);
    int playing = soundMixer().start(song, 0.5f, true);
    settle();
    EXPECT_TRUE(comesTo(true));
    soundMixer().pauseAll(true);
    EXPECT_TRUE(comesTo(false));
    soundMixer().pauseAll(false);
    EXPECT_TRUE(comesTo(true));
    soundMixer().stop(playing);
    EXPECT_TRUE(comesTo(false));
}

TEST(SdlSound, AMachineWithoutLoudspeakersIsSilent) {
    setenv("SDL_AUDIODRIVER", "none such", 1);
    LogCapture log;
    EXPECT_FALSE(openSdlSound());
    EXPECT_TRUE(log.has("There is no sound"));
}

} // namespace
