#include "window/sdl_sound.h"

#include "engine/sound/sound_mixer.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <fstream>
#include <functional>
#include <string>
#include <thread>

using namespace engine;

namespace {

// On a device that writes what it plays into a file, at the pace of a true one.
class SdlSoundTest : public EngineTest {
public:
    SdlSoundTest() {
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", file_.c_str(), 1);
        soundMixer().setOutput(openSdlSound());
    }

    bool comesTo(bool isHeard, const std::function<void()>& meanwhile = nullptr) {
        for (int wait = 0; wait < 500 && isHeardNow() != isHeard; ++wait) {
            if (meanwhile) {
                meanwhile();
            }
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return isHeardNow() == isHeard;
    }

    const std::string file_ = testing::TempDir() + "heard.raw";

private:
    bool isHeardNow() const {
        std::string last(4096, 0);
        std::ifstream file(file_, std::ios::binary);
        file.seekg(-static_cast<std::streamoff>(last.size()), std::ios::end);
        file.read(last.data(), static_cast<std::streamsize>(last.size()));
        return file && std::ranges::any_of(last, [](char byte) { return byte != 0; });
    }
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

// This device goes, as if its cable were pulled out, when it can't write.
TEST_F(SdlSoundTest, ASongGoesOnInTheNextDeviceWhenItsOwnHasGone) {
    setenv("SDL_DISKAUDIOFILE", "/dev/full", 1);
    soundMixer().setOutput(openSdlSound());
    setenv("SDL_DISKAUDIOFILE", file_.c_str(), 1);
    soundMixer().start(findSound("music/farm"), 1, true);
    settle();
    EXPECT_TRUE(comesTo(true, [this] {
        clock.pass(5);
        soundMixer().start(findSound("click"), 0);
    }));
}

TEST(SdlSound, AMachineWithoutLoudspeakersIsSilent) {
    setenv("SDL_AUDIODRIVER", "none such", 1);
    LogCapture log;
    EXPECT_FALSE(openSdlSound());
    EXPECT_TRUE(log.has("There is no sound"));
}

} // namespace
