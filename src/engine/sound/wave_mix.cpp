/*
 * Mixes all running sounds into 16-bit samples, left and right in turn. The control calls only
 * note in a sound's entry what is wanted; fill() then moves the volume heard towards it, adds the
 * sounds up as floats and bends the sum into range. Both sides hold the same mutex, and an entry
 * is dropped by the next fill() or start() after its sound has ended or faded out.
 */
#include "engine/sound/wave_mix.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {

// After 441 steps, 10 ms at 44100 a second, about 63% of the way is done; falling from 1 to
// silence takes some 80 ms.
constexpr float glide = 1 / (0.01f * 44100); // of the way that is left, with each sample
constexpr float silence = 0.0003f;

// Up to 70% of the range nothing changes. Above it tanh stays below 1, so the result can't
// overflow: 40000 becomes about 32174.
std::int16_t bent(float sample) {
    constexpr float loudest = 32767;
    constexpr float straight = 0.7f * loudest;
    constexpr float bend = loudest - straight;
    float over = std::abs(sample) - straight;
    return static_cast<std::int16_t>(
        over <= 0 ? sample : std::copysign(straight + bend * std::tanh(over / bend), sample));
}

} // namespace

bool WaveMix::Sound::isStill() const { return (isPaused || isStopped) && heard < silence; }

// A loop that has nothing even from 0 counts as ended, or it would be asked forever.
void WaveMix::Sound::goOn() {
    next = waves(at);
    if (next.empty() && isLooping) {
        at = 0;
        next = waves(at);
    }
    isAtEnd = next.empty();
}

template <class Change> void WaveMix::change(int sound, Change change) {
    std::lock_guard lock(mutex_);
    if (auto found = sounds_.find(sound); found != sounds_.end()) {
        change(found->second);
    }
}

void WaveMix::start(int sound, float volume, bool isLooping) {
    std::lock_guard lock(mutex_);
    forgetEnded(); // nobody may have listened for long
    sounds_[sound] = {.volume = volume, .isLooping = isLooping};
}

void WaveMix::setWaves(int sound, Waves waves) {
    change(sound, [&](Sound& known) { known.waves = std::move(waves); });
}

void WaveMix::setVolume(int sound, float volume) {
    change(sound, [&](Sound& known) { known.volume = volume; });
}

void WaveMix::setPaused(int sound, bool isPaused) {
    change(sound, [&](Sound& known) { known.isPaused = isPaused; });
}

void WaveMix::stop(int sound) {
    change(sound, [](Sound& known) { known.isStopped = true; });
}

void WaveMix::fill(std::span<std::int16_t> next) {
    std::lock_guard lock(mutex_);
    sum_.assign(next.size(), 0);
    for (auto& [number, sound] : sounds_) {
        add(sound);
    }
    forgetEnded();
    std::ranges::transform(sum_, next.begin(), bent);
}

void WaveMix::forgetEnded() {
    std::erase_if(sounds_, [](const auto& known) { return known.second.hasEnded(); });
}

void WaveMix::add(Sound& sound) {
    float wanted = sound.isPaused || sound.isStopped ? 0 : sound.volume;
    if (sound.at == 0 && !sound.isLooping) {
        sound.heard = wanted; // an effect begins with all of its attack, or not at all
    }
    // Without waves, or once still, a sound doesn't advance, so it later goes on from the same
    // place. Samples are taken in pairs, so every span must have an even length.
    for (std::size_t i = 0; sound.waves && i < sum_.size() && !sound.isStill(); i += 2) {
        if (sound.next.empty()) {
            sound.goOn();
        }
        if (sound.isAtEnd) {
            return;
        }
        sound.heard += (wanted - sound.heard) * glide;
        sum_[i] += sound.heard * sound.next[0];
        sum_[i + 1] += sound.heard * sound.next[1];
        sound.next = sound.next.subspan(2);
        sound.at += 2;
    }
}

} // namespace engine
