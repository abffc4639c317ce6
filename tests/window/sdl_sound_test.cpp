#include "window/sdl_sound.h"

#include "engine/sound/sound_mixer.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <cstdlib>

#include <SDL2/SDL_mixer.h>

using namespace engine;

namespace {

// On a device that plays to nobody.
class SdlSoundTest : public EngineTest {
public:
    SdlSoundTest() {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        soundMixer().setOutput(openSdlSound());
    }
};

TEST_F(SdlSoundTest, SoundsPlayOnceTheyAreDecodedUnlessStoppedBefore) {
    std::shared_ptr<const SoundClip> song = findSound("music/farm");
    ASSERT_TRUE(song);
    int playing = soundMixer().start(song, 0.5f, true);
    int stopped = soundMixer().start(song);
    soundMixer().stop(stopped);
    settle();
    EXPECT_EQ(Mix_Playing(-1), 1);
    EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 2);

    soundMixer().pauseAll(true);
    EXPECT_EQ(Mix_Paused(-1), 1);
    soundMixer().start(song);
    settle();
    EXPECT_EQ(Mix_Paused(-1), 2);
    soundMixer().pauseAll(false);
    EXPECT_EQ(Mix_Paused(-1), 0);
    soundMixer().stop(playing);
    EXPECT_EQ(Mix_Playing(-1), 1);
}

TEST(SdlSound, AMachineWithoutLoudspeakersIsSilent) {
    setenv("SDL_AUDIODRIVER", "none such", 1);
    LogCapture log;
    EXPECT_FALSE(openSdlSound());
    EXPECT_TRUE(log.has("There is no sound"));
}

} // namespace
