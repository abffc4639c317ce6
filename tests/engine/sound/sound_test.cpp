/*
 * Tests when sounds start, pause, resume and end, for sources on objects and for effects played
 * through the mixer. Time comes from a clock that the tests move by hand, so no real second
 * passes. What reaches the output is written to a log as short lines, and take() returns them and
 * empties it. A sound that runs out leaves no line, unlike one that is stopped.
 */
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/sound_mixer.h"
#include "engine/values/log.h"
#include "support/engine_test.h"
#include "support/sound_log.h"

using namespace engine;
using Lines = std::vector<std::string>;

namespace {

// A name and a length in seconds are enough here, so these clips need no recording.
std::shared_ptr<const SoundClip> clip(std::string name, float length) {
    return std::make_shared<SoundClip>(SoundClip{std::move(name), length});
}

class SoundTest : public EngineTest {
public:
    std::shared_ptr<const SoundClip> song = clip("song", 10);
    std::shared_ptr<const SoundClip> moo = clip("moo", 1);
    Object& object = Object::create("cow");
    AudioSource& source = object.add<AudioSource>();
    SoundLog heard;
};

TEST_F(SoundTest, ASoundEndsByItselfAndALoopDoesNot) {
    source.setClip(moo);
    source.play();
    clock.pass(0.9);
    EXPECT_TRUE(source.isPlaying());
    // 0.9 and 0.2 make 1.1 seconds, past the one second of the clip.
    clock.pass(0.2);
    EXPECT_FALSE(source.isPlaying());

    source.setLooping(true);
    source.play();
    clock.pass(100);
    EXPECT_TRUE(source.isPlaying());
    source.setVolume(0.5f);
    source.stop();
    EXPECT_FALSE(source.isPlaying());
    EXPECT_EQ(heard.take(), (Lines{"start moo", "start moo", "volume 50 moo", "stop moo"}));
}

TEST_F(SoundTest, APausedSoundGoesOnWhereItWas) {
    source.setClip(moo);
    source.play();
    clock.pass(0.6);
    source.pause();
    clock.pass(5);
    EXPECT_FALSE(source.isPlaying());
    source.play();
    EXPECT_TRUE(source.isPlaying());
    // The 5 seconds of the pause don't count: 0.6 and 0.3 make 0.9, so the sound still plays, and
    // another 0.2 takes it past its end at 1.
    clock.pass(0.3);
    EXPECT_TRUE(source.isPlaying());
    clock.pass(0.2);
    EXPECT_FALSE(source.isPlaying());
    EXPECT_EQ(heard.take(), (Lines{"start moo", "pause moo", "resume moo"}));
}

TEST_F(SoundTest, ANewClipIsSilentUntilPlayed) {
    source.setClip(song);
    source.play();
    // Setting the same clip again leaves it playing; only a different one stops the source.
    source.setClip(song);
    EXPECT_TRUE(source.isPlaying());
    source.setClip(moo);
    EXPECT_FALSE(source.isPlaying());
    source.play();
    EXPECT_EQ(heard.take(), (Lines{"start song", "stop song", "start moo"}));
}

TEST_F(SoundTest, EverythingPausesWhileAnyReasonLasts) {
    source.setClip(song);
    source.play();
    AudioSource& paused = object.add<AudioSource>();
    paused.setClip(moo);
    paused.play();
    paused.pause();
    // The lines so far are thrown away, so the checks below see only what the pauses cause.
    heard.take();

    soundMixer().pauseAll(true);
    pauseApplication(true);
    clock.pass(20);
    // One of the two reasons is gone, but the application is still paused. An effect played now is
    // started and paused at once, to be heard later.
    soundMixer().pauseAll(false);
    soundMixer().playEffect(moo);
    EXPECT_EQ(heard.take(), (Lines{"pause song", "start moo", "pause moo"}));
    pauseApplication(false);
    // The only "resume moo" is that of the effect. The second source was paused on its own before,
    // and the end of the common pause must not wake it.
    EXPECT_EQ(heard.take(), (Lines{"resume song", "resume moo"}));
    EXPECT_TRUE(source.isPlaying());
    // The 20 seconds spent paused are not counted, so the song of 10 seconds plays at 9.9 and has
    // ended at 10.1.
    clock.pass(9.9);
    EXPECT_TRUE(source.isPlaying());
    clock.pass(0.2);
    EXPECT_FALSE(source.isPlaying());
}

TEST_F(SoundTest, ASourceFallsSilentWithItsObject) {
    source.setClip(song);
    source.setLooping(true);
    source.play();
    object.setActive(false);
    // Playing on an inactive object does nothing, now or once the object is active again, so the
    // log gains no line from it.
    source.play();
    object.setActive(true);
    EXPECT_FALSE(source.isPlaying());
    source.play();
    object.destroy();
    step();
    EXPECT_EQ(heard.take(), (Lines{"start song", "stop song", "start song", "stop song"}));
}

TEST_F(SoundTest, EffectsHaveASwitchOfTheirOwn) {
    soundMixer().playEffect(moo, 0.5f);
    // An effect without a clip is passed over and leaves no line.
    soundMixer().playEffect(nullptr);
    source.setClip(song);
    source.play();
    // Switching effects off stops the one that is playing and drops later ones, while the song of
    // the source goes on.
    soundMixer().setEffectsOn(false);
    soundMixer().playEffect(moo);
    EXPECT_EQ(heard.take(), (Lines{"start moo", "volume 50 moo", "start song", "stop moo"}));
    EXPECT_TRUE(source.isPlaying());
}

TEST_F(SoundTest, RecordingsOfOneEffectTakeTurns) {
    std::string file = *platform().resources->read(soundFile("click"));
    // Any real recording will do for moo_2: once the file exists, moo has two recordings, and the
    // third play is back at the first.
    platform().resources->replace(soundFile("moo_2"), file);
    for (int i = 0; i < 3; ++i) {
        soundMixer().playEffect(moo);
    }
    EXPECT_EQ(heard.take(), (Lines{"start moo", "start moo_2", "start moo"}));
}

TEST_F(SoundTest, EveryShippedSoundHasALength) {
    for (const std::string& file : platform().resources->list("sounds")) {
        // "sounds/" has 7 characters and ".ogg" has 4, hence 11. From sounds/music/farm.ogg this
        // leaves music/farm, with its inner folder.
        std::string name = file.substr(7, file.size() - 11);
        ASSERT_TRUE(findSound(name)) << file;
        EXPECT_LT(findSound(name)->length, 121) << file;
    }
    EXPECT_NEAR(findSound("music/farm")->length, 120, 0.01);
    // These four bytes begin an Ogg file but nothing follows, so no length can be found; the
    // result is null and a line in the log.
    platform().resources->replace("sounds/broken.ogg", "OggS");
    LogCapture log;
    EXPECT_FALSE(findSound("broken"));
    EXPECT_TRUE(log.has("broken.ogg is no sound"));
}

} // namespace
