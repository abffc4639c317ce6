/*
 * Checks background music that changes with a fade, the player's wishes for sound and music, and
 * effects that must not repeat too soon. The tests ask for something through SoundManager, let
 * time pass in small frames and compare what heard reports, a name with a volume. A fade takes 0.2
 * s each way, and the waits between requests are chosen to fall inside it.
 */
#include "framework/device/sound_manager.h"

#include "engine/objects/object.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/sound_mixer.h"
#include "framework/storage/key_value.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <functional>

namespace framework {
namespace {

using testing::ElementsAre;

// Makes a new object at each call, so two clips called "level" share a name but are not the same
// clip.
SoundManager::Clip clip(std::string name) {
    return std::make_shared<SoundClip>(SoundClip{std::move(name), 60});
}

class SoundManagerTest : public EngineTest {
public:
    // What plays, and how loud: "farm 100", or "silence".
    std::string heard() {
        AudioSource& source = *SoundManager::Instance().object().find<AudioSource>();
        // The half rounds to the nearest percent: without it, a volume of 0.4999 would be heard as
        // 49.
        int percents = static_cast<int>(source.volume() * 100 + 0.5f);
        return source.isPlaying() ? source.clip()->name + " " + std::to_string(percents)
                                  : "silence";
    }
    void pass(float seconds) {
        // Ten short frames instead of a long one, so a fade moves as it does in play.
        for (int frame = 0; frame < 10; ++frame) {
            step(seconds / 10);
        }
    }
};

TEST_F(SoundManagerTest, ChangesThePieceWithAFade) {
    SoundManager::playBackgroundMusic(clip("farm"));
    EXPECT_EQ(heard(), "farm 0");
    pass(0.1f);
    EXPECT_EQ(heard(), "farm 50");
    pass(0.2f);
    EXPECT_EQ(heard(), "farm 100");
    SoundManager::playBackgroundMusic(clip("level"));
    pass(0.1f);
    // The old piece has to fade out before the new one starts: after 0.1 s the farm is still heard
    // at half its volume.
    EXPECT_EQ(heard(), "farm 50");
    pass(0.2f);
    EXPECT_EQ(SoundManager::currentBackgroundMusic()->name, "level");
    pass(0.2f);
    EXPECT_EQ(heard(), "level 100");
}

TEST_F(SoundManagerTest, OnlyTheNewestRequestCounts) {
    auto play = [](std::string name) {
        // The name is copied, as the request runs after play has returned.
        return [name] { SoundManager::playBackgroundMusic(clip(name)); };
    };
    std::function<void()> pause = SoundManager::pauseBackgroundMusic;
    std::function<void()> resume = SoundManager::resumeBackgroundMusic;
    std::function<void()> off = [] { SoundManager::setIsMusicOn(false); };
    std::function<void()> on = [] { SoundManager::setIsMusicOn(true); };
    struct Case {
        std::string name;
        std::vector<std::function<void()>> requests; // while "farm" plays, 0.1 s between them
        std::string heard;
    };
    // A second request comes 0.1 s after the first, in the middle of the fade out. Whatever the
    // fade was heading for, the last wish decides. A pause in the fade leaves the new piece chosen
    // but at volume 0.
    for (const Case& c : std::initializer_list<Case>{
             {"there and back", {play("level"), play("farm")}, "farm 100"},
             {"a third piece", {play("level"), play("end")}, "end 100"},
             {"the same twice", {play("level"), play("level")}, "level 100"},
             {"off during a fade", {play("level"), off}, "silence"},
             {"off and on during a fade", {play("level"), off, on}, "level 100"},
             {"another piece while off", {pause, off, play("level"), on}, "level 100"},
             {"paused during a fade", {play("level"), pause}, "level 0"},
             {"paused and resumed", {play("level"), pause, resume}, "level 100"},
             {"resumed while off", {pause, off, resume, on}, "farm 100"},
         }) {
        SCOPED_TRACE(c.name);
        // A pause or an unfinished fade of one case must not reach the next.
        resetProcess();
        SoundManager::playBackgroundMusic(clip("farm"));
        // Far longer than the fade, so the farm is at its full volume when the requests begin.
        pass(1);
        for (const auto& request : c.requests) {
            request();
            pass(0.1f);
        }
        pass(2);
        EXPECT_EQ(heard(), c.heard);
    }
}

TEST_F(SoundManagerTest, RemembersWhatThePlayerWants) {
    int changes = 0;
    SoundManager::Instance().signalOnSoundChanged.AddListener([&] { ++changes; });
    // Sound is on from the start, so this changes nothing and nobody is told.
    SoundManager::setIsSoundOn(true);
    EXPECT_EQ(changes, 0);
    SoundManager::setIsSoundOn(false);
    SoundManager::setIsMusicOn(false);
    // Only the sound switch counts here, the one for music does not raise this signal.
    EXPECT_EQ(changes, 1);

    SoundManager::Instance().object().destroy();
    // Sets the mixer against the player's wish while there is no manager. The next question brings
    // the manager back, and it must put the stored wish into the mixer again.
    soundMixer().setEffectsOn(true);
    EXPECT_FALSE(SoundManager::isSoundOn());
    EXPECT_FALSE(SoundManager::isMusicOn());
    EXPECT_FALSE(soundMixer().areEffectsOn());
}

TEST_F(SoundManagerTest, AnEffectCanBeHeldBackForAWhile) {
    // Keeps the names of the effects that really start and ignores the rest.
    struct Output final : SoundOutput {
        void start(int, const SoundClip& sound, float, bool) override {
            started.push_back(sound.name);
        }
        void setVolume(int, float) override {}
        void setPaused(int, bool) override {}
        void stop(int) override {}
        std::vector<std::string> started;
    };
    auto output = std::make_shared<Output>();
    soundMixer().setOutput(output);
    clock.pass(10);
    // The wait is 300 ms for each effect by itself. The coin plays at 10.0 s, is held back at 10.2
    // s and plays at 10.4 s, 400 ms after it was last heard. If the refused request had started
    // the wait anew, only 200 ms would have passed. The star has a wait of its own and plays at
    // once.
    SoundManager::playEffectOnce(clip("coin"), 300);
    clock.pass(0.2);
    SoundManager::playEffectOnce(clip("coin"), 300);
    SoundManager::playEffectOnce(clip("star"), 300);
    clock.pass(0.2);
    SoundManager::playEffectOnce(clip("coin"), 300);
    EXPECT_THAT(output->started, ElementsAre("coin", "star", "coin"));
}

} // namespace
} // namespace framework
