#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "framework/signals/signals.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>

namespace engine {
class AudioSource;
}

namespace framework {

// The music, the sound effects, and whether the player wants them.
//
// There is one piece of music at a time, and changes fade. Only what was last asked for counts:
// each request writes down what should be heard, and the running fade gives way to a new one that
// leads there from whatever is heard by then.
class SoundManager final : public Component {
public:
    using Clip = std::shared_ptr<const SoundClip>;

    static SoundManager& Instance();
    static void onLaunch() { Instance(); }

    static bool isMusicOn() { return Instance().isMusicOn_; }
    static void setIsMusicOn(bool isOn);
    static bool isSoundOn() { return Instance().isSoundOn_; }
    static void setIsSoundOn(bool isOn);

    // The same piece goes on where it is.
    static void playBackgroundMusic(Clip clip);
    // Silences the music; it goes on unheard.
    static void pauseBackgroundMusic();
    static void resumeBackgroundMusic();
    static Clip currentBackgroundMusic();
    static float backgroundMusicVolume() { return Instance().musicVolume_; }
    static void setBackgroundMusicVolume(float volume);

    static void playEffect(const Clip& clip);
    // Not within so many milliseconds after the last time, nor after the start of the game.
    static void playEffectOnce(const Clip& clip, std::int32_t miliseconds);

    SignalVoid signalOnSoundChanged;

private:
    void onWake() override;
    void followRequests(float fadeLength);
    Task<> changeMusic(float fadeLength);
    Task<> fadeMusic(float volume, float length);
    bool shouldPlay(const Clip& clip, std::int32_t miliseconds);

    Ref<AudioSource> musicSource_;
    Task<> change_;
    // What was last asked for.
    Clip music_;
    float musicVolume_ = 1;
    bool isPaused_ = false;
    bool isMusicOn_ = true;
    bool isSoundOn_ = true;
    std::map<std::string, double> lastPlayed_;
};

} // namespace framework
