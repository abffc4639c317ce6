#include "window/sdl_sound.h"

#include "engine/frame/thread_pool.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/sound/sound_mixer.h"
#include "engine/values/log.h"

#include <map>
#include <mutex>
#include <string>

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

namespace engine {

namespace {

struct Free {
    void operator()(Mix_Chunk* waves) const { Mix_FreeChunk(waves); }
};
using Waves = std::shared_ptr<Mix_Chunk>;

Waves decode(const OptionalText& file) {
    static std::mutex decoding; // the library prepares its decoders on first use
    std::lock_guard lock(decoding);
    Mix_Chunk* waves = nullptr;
    if (file) {
        waves = Mix_LoadWAV_RW(SDL_RWFromConstMem(file->data(), static_cast<int>(file->size())), 1);
    }
    if (!waves) {
        logError(std::string("A sound can't be decoded: ") + Mix_GetError());
    }
    return Waves(waves, Free());
}

// Sounds are decoded on the pool when they are first needed, and stay. That takes an effect a frame
// or two, and a song less than the time in which its volume rises; songs are large, so they go when
// they end.
constexpr float longestEffect = 20; // seconds

class SdlSound final : public SoundOutput, public std::enable_shared_from_this<SdlSound> {
public:
    SdlSound() { Mix_AllocateChannels(48); }
    ~SdlSound() override {
        Mix_HaltChannel(-1);
        sounds_.clear();
        waves_.clear();
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    void start(int sound, const SoundClip& clip, float volume, bool isLooping) override {
        sounds_[sound] = {.volume = volume, .isLooping = isLooping};
        play(sound, clip);
    }
    void setVolume(int sound, float volume) override {
        if (Sound* known = find(sound)) {
            known->volume = volume;
            apply(*known);
        }
    }
    void setPaused(int sound, bool isPaused) override {
        if (Sound* known = find(sound)) {
            known->isPaused = isPaused;
            apply(*known);
        }
    }
    void stop(int sound) override {
        if (Sound* known = find(sound); known && known->channel >= 0) {
            Mix_HaltChannel(known->channel);
        }
        sounds_.erase(sound);
    }

private:
    struct Sound {
        float volume = 1;
        bool isLooping = false;
        bool isPaused = false;
        int channel = -1; // none until its waves are there
        Waves waves;
    };

    static Task<Waves> wavesOf(const std::string& name) {
        return runOnPool([name, resources = platform().resources] {
            return decode(resources->read(soundFile(name)));
        });
    }

    Task<> play(int sound, SoundClip clip) {
        if (clip.length <= longestEffect && !waves_.contains(clip.name)) {
            waves_.emplace(clip.name, wavesOf(clip.name));
        }
        Task<Waves> decoding =
            clip.length <= longestEffect ? waves_.at(clip.name) : wavesOf(clip.name);
        Waves waves = co_await decoding;
        begin(sound, waves);
    }

    void begin(int sound, const Waves& waves) {
        Sound* known = find(sound);
        if (!known || !waves) {
            return;
        }
        int channel = Mix_PlayChannel(-1, waves.get(), known->isLooping ? -1 : 0);
        if (channel < 0) { // so many at once that one less isn't noticed
            sounds_.erase(sound);
            return;
        }
        // Whoever had the channel before has ended.
        std::erase_if(sounds_, [&](const auto& other) { return other.second.channel == channel; });
        known->channel = channel;
        known->waves = waves;
        apply(*known);
    }

    Sound* find(int sound) {
        auto found = sounds_.find(sound);
        return found == sounds_.end() ? nullptr : &found->second;
    }
    void apply(const Sound& sound) {
        if (sound.channel >= 0) {
            Mix_Volume(sound.channel, static_cast<int>(sound.volume * MIX_MAX_VOLUME + 0.5f));
            sound.isPaused ? Mix_Pause(sound.channel) : Mix_Resume(sound.channel);
        }
    }

    std::map<int, Sound> sounds_;
    std::map<std::string, Task<Waves>> waves_;
};

} // namespace

std::shared_ptr<SoundOutput> openSdlSound() {
    constexpr int rate = 44100;
    constexpr int stereo = 2;
    constexpr int samplesAtOnce = 1024;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
        logWarning(std::string("There is no sound: ") + SDL_GetError());
        return nullptr;
    }
    if (Mix_OpenAudio(rate, AUDIO_S16SYS, stereo, samplesAtOnce) != 0) {
        logWarning(std::string("There is no sound: ") + Mix_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return nullptr;
    }
    return std::make_shared<SdlSound>();
}

} // namespace engine
