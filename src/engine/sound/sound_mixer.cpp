/*
 * Keeps the books on what is sounding, by number, and passes each change to an output if there is
 * one. Whether a sound has ended follows from its clip's length and the mixer's own clock, so it
 * works the same without an output. That clock stands still while everything is stopped, which is
 * why end times needn't be changed then. A sound paused by itself keeps its remaining time
 * instead.
 */
#include "engine/sound/sound_mixer.h"

#include "engine/frame/clock.h"
#include "engine/values/process_value.h"

#include <utility>

namespace engine {

namespace {

ProcessValue<SoundMixer> mixer;

} // namespace

SoundMixer& soundMixer() { return *mixer; }

double SoundMixer::time() const {
    // Stopped at 10 and resumed at 15, stoppedFor_ grows by 5: the time is 10 during the stop and
    // 11 at a real time of 16.
    return (isStopped() ? stoppedAt_ : gameClock().realTime()) - stoppedFor_;
}

bool SoundMixer::hasEnded(const Sound& sound) const {
    // A paused sound's end is out of date until it resumes, so it must not be compared.
    return !sound.isLooping && !sound.isPaused && time() >= sound.end;
}

SoundMixer::Sound* SoundMixer::find(int sound) {
    auto found = sounds_.find(sound);
    return found == sounds_.end() || hasEnded(found->second) ? nullptr : &found->second;
}

int SoundMixer::start(std::shared_ptr<const SoundClip> clip, float volume, bool isLooping) {
    // Ended sounds stay in the map until the next start, which is why find() has to check for them
    // as well.
    std::erase_if(sounds_, [this](const auto& known) { return hasEnded(known.second); });
    int number = ++lastSound_;
    if (output_) {
        output_->start(number, *clip, volume, isLooping);
        if (isStopped()) {
            // The output is told to start even during a stop; setStopped() lets the sound go on
            // later.
            output_->setPaused(number, true);
        }
    }
    // Taken before the clip is moved into the map.
    double end = time() + clip->length;
    sounds_.emplace(number, Sound{std::move(clip), isLooping, end});
    return number;
}

void SoundMixer::setVolume(int sound, float volume) {
    if (find(sound) && output_) {
        output_->setVolume(sound, volume);
    }
}

void SoundMixer::setPaused(int sound, bool isPaused) {
    Sound* known = find(sound);
    if (!known || known->isPaused == isPaused) {
        return;
    }
    if (isPaused) {
        // Paused at 10 with its end at 12, a sound has 2 left; resumed at 30, it ends at 32.
        known->left = known->end - time();
    } else {
        known->end = time() + known->left;
    }
    known->isPaused = isPaused;
    // During a stop the output is silent already, and resuming one sound must not break that. Its
    // own flag is noted, and setStopped() goes by it afterwards.
    if (output_ && !isStopped()) {
        output_->setPaused(sound, isPaused);
    }
}

void SoundMixer::stop(int sound) {
    if (find(sound) && output_) {
        output_->stop(sound);
    }
    sounds_.erase(sound);
}

bool SoundMixer::isPlaying(int sound) const {
    auto found = sounds_.find(sound);
    return found != sounds_.end() && !found->second.isPaused && !hasEnded(found->second);
}

void SoundMixer::playEffect(const std::shared_ptr<const SoundClip>& clip, float volume) {
    if (clip && areEffectsOn_) {
        // at() finds the number because start() has just put it in. With effects off the
        // recordings don't move on either.
        sounds_.at(start(nextRecording(clip), volume)).isEffect = true;
    }
}

void SoundMixer::setEffectsOn(bool on) {
    areEffectsOn_ = on;
    std::erase_if(sounds_, [&](const auto& known) {
        bool isUnwanted = !on && known.second.isEffect;
        if (isUnwanted && output_) {
            output_->stop(known.first);
        }
        return isUnwanted;
    });
}

void SoundMixer::setStopped(bool isAllPaused, bool isInBackground) {
    bool wasStopped = isStopped();
    double now = gameClock().realTime();
    isAllPaused_ = isAllPaused;
    isInBackground_ = isInBackground;
    // Two reasons can overlap. Just the change between stopped and running counts, or the pause
    // would be measured twice.
    if (isStopped() == wasStopped) {
        return;
    }
    if (wasStopped) {
        stoppedFor_ += now - stoppedAt_;
    } else {
        stoppedAt_ = now;
    }
    for (const auto& [number, sound] : sounds_) {
        // Sounds paused by themselves are left out, so they stay paused when the rest goes on.
        if (output_ && !sound.isPaused) {
            output_->setPaused(number, isStopped());
        }
    }
}

} // namespace engine
