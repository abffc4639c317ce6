#include "window/sdl_sound.h"

#include "engine/sound/sound_mixer.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iterator>
#include <string>
#include <string_view>
#include <thread>

using namespace engine;

namespace {

// On a device that writes what it plays into a file, at the pace of a true one.
class SdlSoundTest : public EngineTest {
public:
    SdlSoundTest() {
        setenv("SDL_AUDIODRIVER", "disk", 1);
        useDevice(file_.c_str());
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

    void useDevice(const char* file) {
        setenv("SDL_DISKAUDIOFILE", file, 1);
        soundMixer().setOutput(openSdlSound());
    }
    void useNextDevice() {
        std::filesystem::remove(file_);
        setenv("SDL_DISKAUDIOFILE", file_.c_str(), 1);
    }
    // The next sound looks for a device, once enough time has passed since the last search.
    void search() {
        clock.pass(5);
        soundMixer().start(findSound("click"), 0);
    }

    std::string played() const {
        std::ifstream file(file_, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    static bool isSound(std::string_view played) {
        return std::ranges::any_of(played, [](char byte) { return byte != 0; });
    }

private:
    bool isHeardNow() const {
        std::string all = played();
        return isSound(
            std::string_view(all).substr(all.size() - std::min<std::size_t>(all.size(), 4096)));
    }

    const std::string file_ = testing::TempDir() + "heard.raw";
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

// The first of these devices goes, as if its cable were pulled out, when it can't write. The other doesn't open.
TEST_F(SdlSoundTest, ASongIsHeardInTheNextDeviceWhenTheFirstHasGoneOrNeverCame) {
    for (const char* first : {"/dev/full", "/no/such/folder"}) {
        useDevice(first);
        soundMixer().start(findSound("music/farm"), 1, true);
        settle();
        useNextDevice();
        EXPECT_TRUE(comesTo(true, [this] { search(); })) << first;
    }
}

TEST_F(SdlSoundTest, EffectsDontWaitForADevice) {
    useDevice("/no/such/folder");
    soundMixer().start(findSound("click"));
    settle();
    useNextDevice();
    search();
    for (int wait = 0; wait < 500 && played().size() < 10000; ++wait) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    EXPECT_GE(played().size(), 10000U);
    EXPECT_FALSE(isSound(played()));
}

TEST(SdlSound, AMachineWithoutLoudspeakersIsSilent) {
    setenv("SDL_AUDIODRIVER", "none such", 1);
    LogCapture log;
    EXPECT_FALSE(openSdlSound());
    EXPECT_TRUE(log.has("There is no sound"));
}

} // namespace
