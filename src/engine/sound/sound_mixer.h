#pragma once

#include "engine/sound/sound_clip.h"

#include <map>
#include <memory>

namespace engine {

// Makes sounds heard. It gets every change of the mixer and answers nothing, so the game runs the
// same with and without it.
class SoundOutput {
public:
    virtual ~SoundOutput() = default;
    virtual void start(int sound, const SoundClip& clip, float volume, bool isLooping) = 0;
    virtual void setVolume(int sound, float volume) = 0;
    virtual void setPaused(int sound, bool isPaused) = 0;
    virtual void stop(int sound) = 0;
};

// Everything that sounds at the moment. A sound is known by the number that it got when it started;
// numbers of sounds that have ended may still be used, and do nothing.
class SoundMixer {
public:
    int start(std::shared_ptr<const SoundClip> clip, float volume = 1, bool isLooping = false);
    void setVolume(int sound, float volume);
    void setPaused(int sound, bool isPaused);
    void stop(int sound);
    // Neither ended nor paused by itself. It stays true while everything is paused.
    bool isPlaying(int sound) const;

    // A short sound that nobody controls. Silent without a clip and while the player wants no
    // effects, and cut short once he wants none.
    void playEffect(const std::shared_ptr<const SoundClip>& clip, float volume = 1);
    bool areEffectsOn() const { return areEffectsOn_; }
    void setEffectsOn(bool on);

    // Everything stands still, and later goes on where it was: while a video is shown, and while
    // the application is in the background.
    void pauseAll(bool isPaused) { setStopped(isPaused, isInBackground_); }
    void enterBackground(bool isThere) { setStopped(isAllPaused_, isThere); }

    void setOutput(std::shared_ptr<SoundOutput> output) { output_ = std::move(output); }

private:
    struct Sound {
        std::shared_ptr<const SoundClip> clip;
        bool isLooping;
        double end;      // by time()
        double left = 0; // when paused
        bool isPaused = false;
        bool isEffect = false;
    };

    // Seconds in which sounds could be heard.
    double time() const;
    bool isStopped() const { return isAllPaused_ || isInBackground_; }
    void setStopped(bool isAllPaused, bool isInBackground);
    bool hasEnded(const Sound& sound) const;
    Sound* find(int sound);

    std::map<int, Sound> sounds_;
    std::shared_ptr<SoundOutput> output_;
    int lastSound_ = 0;
    bool areEffectsOn_ = true;
    bool isAllPaused_ = false;
    bool isInBackground_ = false;
    double stoppedAt_ = 0;
    double stoppedFor_ = 0;
};

SoundMixer& soundMixer();

} // namespace engine
