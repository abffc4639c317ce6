/*
 * Plays one looping piece of music with fades, and sound effects that can be held to a minimum
 * interval. The music calls record what is wanted and then run followRequests, which ends the
 * current change and starts changeMusic. That task compares the wanted piece with the one in the
 * source, swaps them if they differ and fades to the wanted volume. Both switches are read from
 * KeyValue on waking and written back when they change.
 */
#include "framework/device/sound_manager.h"

#include "engine/frame/clock.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/sound_mixer.h"
#include "framework/storage/key_value.h"
#include "framework/ui/persistent_component.h"

#include <algorithm>
#include <utility>

namespace framework {

namespace {

constexpr std::string_view SOUND_STATE = "st_sound";
constexpr std::string_view MUSIC_STATE = "st_music";

constexpr float secondsToChangePiece = 0.2f; // once out and once in
constexpr float secondsToChangeVolume = 0.5f;

// Clips are compared by name, so another copy of the same piece does not start it afresh. If one
// of them is null, they are the same only when both are.
bool isSame(const SoundManager::Clip& a, const SoundManager::Clip& b) {
    return a && b ? a->name == b->name : a == b;
}

} // namespace

SoundManager& SoundManager::Instance() {
    return persistentComponent<SoundManager>("[SoundManager]");
}

void SoundManager::onWake() {
    musicSource_ = &object().add<AudioSource>();
    musicSource_->setLooping(true);
    isMusicOn_ = KeyValue::readInt(MUSIC_STATE, 1) > 0;
    isSoundOn_ = KeyValue::readInt(SOUND_STATE, 1) > 0;
    soundMixer().setEffectsOn(isSoundOn_);
}

void SoundManager::setIsMusicOn(bool isOn) {
    SoundManager& self = Instance();
    // exchange stores the new value and returns the old one, so a repeated call neither writes nor
    // restarts anything.
    if (std::exchange(self.isMusicOn_, isOn) == isOn) {
        return;
    }
    KeyValue::writeBool(MUSIC_STATE, isOn);
    if (isOn) {
        self.musicSource_->play();
    } else {
        self.musicSource_->stop();
    }
    // Also completes a change of piece that the switch interrupted.
    self.followRequests(0);
}

void SoundManager::setIsSoundOn(bool isOn) {
    SoundManager& self = Instance();
    if (std::exchange(self.isSoundOn_, isOn) == isOn) {
        return;
    }
    KeyValue::writeBool(SOUND_STATE, isOn);
    soundMixer().setEffectsOn(isOn);
    self.signalOnSoundChanged.Invoke();
}

void SoundManager::playBackgroundMusic(Clip clip) {
    SoundManager& self = Instance();
    // Must be asked before the clip is moved away.
    bool isHeard = isSame(clip, self.musicSource_->clip());
    self.music_ = std::move(clip);
    self.isPaused_ = false;
    self.followRequests(isHeard ? secondsToChangeVolume : secondsToChangePiece);
}

void SoundManager::pauseBackgroundMusic() {
    Instance().isPaused_ = true;
    Instance().followRequests(secondsToChangeVolume);
}

void SoundManager::resumeBackgroundMusic() {
    Instance().isPaused_ = false;
    Instance().followRequests(secondsToChangeVolume);
}

void SoundManager::setBackgroundMusicVolume(float volume) {
    Instance().musicVolume_ = volume;
    // Setting a volume therefore also ends a pause.
    resumeBackgroundMusic();
}

SoundManager::Clip SoundManager::currentBackgroundMusic() {
    return Instance().musicSource_->clip();
}

void SoundManager::followRequests(float fadeLength) {
    change_.end();
    change_ = changeMusic(isMusicOn_ ? fadeLength : 0);
}

Task<> SoundManager::changeMusic(float fadeLength) {
    AudioSource& source = *musicSource_;
    if (!isSame(music_, source.clip())) {
        if (source.clip() && isMusicOn_) {
            Task<> fadingOut = fadeMusic(0, secondsToChangePiece);
            co_await fadingOut;
        }
        // The last fade starts from the source's present volume, so this is what makes a new piece
        // fade in from silence.
        source.setVolume(0);
        source.setClip(music_);
        if (isMusicOn_) {
            source.play();
        }
    }
    Task<> fading = fadeMusic(isPaused_ ? 0 : musicVolume_, fadeLength);
    co_await fading;
}

Task<> SoundManager::fadeMusic(float volume, float length) {
    float start = musicSource_->volume();
    // A length of 0 skips the loop and its division, and the volume is set at once. Fading from 1
    // to 0 in 0.2 seconds gives 0.5 after 0.1.
    for (float passed = 0; passed < length; passed += gameClock().frameTime()) {
        musicSource_->setVolume(start + (volume - start) * passed / length);
        co_await nextFrame();
    }
    musicSource_->setVolume(volume);
}

void SoundManager::playEffect(const Clip& clip) {
    if (isSoundOn()) {
        soundMixer().playEffect(clip);
    }
}

void SoundManager::playEffectOnce(const Clip& clip, std::int32_t miliseconds) {
    if (isSoundOn() && Instance().shouldPlay(clip, miliseconds)) {
        soundMixer().playEffect(clip);
    }
}

bool SoundManager::shouldPlay(const Clip& clip, std::int32_t miliseconds) {
    if (!clip) {
        return false;
    }
    double now = gameClock().realTime();
    // A new name starts at 0. The time moves on only when the effect may play: with 500 ms, after
    // one at 10.0 a call at 10.4 is refused, yet 10.6 plays.
    double& last = lastPlayed_[clip->name];
    if (now - last <= miliseconds * 0.001) {
        return false;
    }
    last = now;
    return true;
}

} // namespace framework
