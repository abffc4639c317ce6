/*
 * Ties a component to at most one sound in the shared mixer, known by its number in sound_, where
 * 0 means none. play(), pause() and stop() keep that number and isPaused_ in step with the mixer.
 */
#include "engine/sound/audio_source.h"

#include "engine/objects/field_kinds.h"
#include "engine/sound/sound_mixer.h"

#include <algorithm>
#include <utility>

namespace engine {

void AudioSource::describe(ComponentClass& c) {
    c.optional("clip", &AudioSource::clip, &AudioSource::setClip);
    c.optional("volume", &AudioSource::volume, &AudioSource::setVolume);
    c.optional("loop", &AudioSource::isLooping, &AudioSource::setLooping);
}

void AudioSource::setClip(std::shared_ptr<const SoundClip> clip) {
    if (clip != clip_) {
        // Must come before the exchange, as sound_ still belongs to the old clip.
        stop();
        clip_ = std::move(clip);
    }
}

void AudioSource::setVolume(float volume) {
    volume_ = std::clamp(volume, 0.0f, 1.0f);
    soundMixer().setVolume(sound_, volume_);
}

void AudioSource::play() {
    // A paused sound goes on with the settings it was started with; a changed loop flag counts
    // from the next fresh start.
    if (std::exchange(isPaused_, false)) {
        soundMixer().setPaused(sound_, false);
        return;
    }
    stop();
    if (clip_ && isRunning()) {
        sound_ = soundMixer().start(clip_, volume_, isLooping_);
    }
}

void AudioSource::pause() {
    // A sound that has ended can't be paused, so the next play() starts it anew.
    if (isPlaying()) {
        soundMixer().setPaused(sound_, true);
        isPaused_ = true;
    }
}

void AudioSource::stop() {
    if (sound_) {
        soundMixer().stop(std::exchange(sound_, 0));
    }
    isPaused_ = false;
}

bool AudioSource::isPlaying() const { return soundMixer().isPlaying(sound_); }

} // namespace engine
