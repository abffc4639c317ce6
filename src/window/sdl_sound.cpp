#include "window/sdl_sound.h"

#include "engine/frame/thread_pool.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/sound/sound_mixer.h"
#include "engine/sound/wave_mix.h"
#include "engine/values/log.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

namespace engine {

namespace {

WaveMix::Waves decode(const OptionalText& file) {
    Mix_Chunk* chunk = nullptr;
    if (file) {
        chunk = Mix_LoadWAV_RW(SDL_RWFromConstMem(file->data(), static_cast<int>(file->size())), 1);
    }
    if (!chunk) {
        logError(std::string("A sound can't be decoded: ") + Mix_GetError());
        return {};
    }
    std::shared_ptr<Mix_Chunk> kept(chunk, Mix_FreeChunk);
    return {.samples = {kept, reinterpret_cast<const std::int16_t*>(chunk->abuf)},
            .count = chunk->alen / sizeof(std::int16_t)};
}

// Sounds are decoded on the pool when they are first needed, and stay. That takes an effect a frame
// or two, and a song less than the time in which its volume rises; songs are large, so they go when
// they end.
constexpr float longestEffect = 20; // seconds

class SdlSound final : public SoundOutput, public std::enable_shared_from_this<SdlSound> {
public:
    SdlSound() { Mix_HookMusic(fill, &mix_); }
    ~SdlSound() override {
        Mix_HookMusic(nullptr, nullptr);
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    void start(int sound, const SoundClip& clip, float volume, bool isLooping) override {
        mix_.start(sound, volume, isLooping);
        play(sound, clip);
    }
    void setVolume(int sound, float volume) override { mix_.setVolume(sound, volume); }
    void setPaused(int sound, bool isPaused) override { mix_.setPaused(sound, isPaused); }
    void stop(int sound) override { mix_.stop(sound); }

private:
    static void fill(void* mix, Uint8* next, int bytes) {
        static_cast<WaveMix*>(mix)->fill({reinterpret_cast<std::int16_t*>(next),
                                          static_cast<std::size_t>(bytes) / sizeof(std::int16_t)});
    }

    static Task<WaveMix::Waves> wavesOf(const std::string& name) {
        return runOnPool([name, resources = platform().resources] {
            return decode(resources->read(soundFile(name)));
        });
    }

    Task<> play(int sound, SoundClip clip) {
        if (clip.length <= longestEffect && !waves_.contains(clip.name)) {
            waves_.emplace(clip.name, wavesOf(clip.name));
        }
        Task<WaveMix::Waves> decoding =
            clip.length <= longestEffect ? waves_.at(clip.name) : wavesOf(clip.name);
        WaveMix::Waves waves = co_await decoding;
        waves.samples ? mix_.setWaves(sound, waves) : mix_.stop(sound);
    }

    WaveMix mix_;
    std::map<std::string, Task<WaveMix::Waves>> waves_;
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
    // A device with another rate gets the sum converted. The library would convert each sound as it
    // loads it, and loses its last hundredths of a second, with which a loop stumbles.
    constexpr int allowedChanges = 0;
    if (Mix_OpenAudioDevice(rate, AUDIO_S16SYS, stereo, samplesAtOnce, nullptr, allowedChanges) !=
        0) {
        logWarning(std::string("There is no sound: ") + Mix_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return nullptr;
    }
    // On first use the decoder would be prepared by whichever thread comes first, while others use it.
    Mix_Init(MIX_INIT_OGG);
    return std::make_shared<SdlSound>();
}

} // namespace engine
