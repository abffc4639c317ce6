#include "window/sdl_sound.h"

#include "engine/frame/clock.h"
#include "engine/frame/thread_pool.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/sound/sound_mixer.h"
#include "engine/sound/wave_mix.h"
#include "engine/values/log.h"

#include <algorithm>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include <SDL2/SDL.h>
#include <vorbis/vorbisfile.h>

namespace engine {

namespace {

constexpr int rate = 44100;
constexpr int ears = 2;
constexpr double betweenSearches = 5; // seconds, for each may take a frame or two

constexpr ov_callbacks reader{
    [](void* to, std::size_t size, std::size_t count, void* file) {
        return SDL_RWread(static_cast<SDL_RWops*>(file), to, size, count);
    },
    [](void* file, ogg_int64_t offset, int from) {
        return SDL_RWseek(static_cast<SDL_RWops*>(file), offset, from) < 0 ? -1 : 0;
    },
    [](void* file) { return SDL_RWclose(static_cast<SDL_RWops*>(file)); },
    [](void* file) { return static_cast<long>(SDL_RWtell(static_cast<SDL_RWops*>(file))); }};

WaveMix::Waves decode(const OptionalText& file) {
    SDL_RWops* bytes =
        file ? SDL_RWFromConstMem(file->data(), static_cast<int>(file->size())) : nullptr;
    OggVorbis_File sound;
    if (!bytes || ov_open_callbacks(bytes, &sound, nullptr, 0, reader) != 0) {
        logError("A sound can't be decoded");
        if (bytes) {
            SDL_RWclose(bytes);
        }
        return {};
    }
    std::unique_ptr<OggVorbis_File, decltype(&ov_clear)> isOpen(&sound, ov_clear);
    const vorbis_info& kind = *ov_info(&sound, -1);
    if (kind.rate != rate || kind.channels != ears) {
        logError("A sound isn't in stereo with 44100 samples a second");
        return {};
    }
    auto samples = std::make_shared<std::vector<std::int16_t>>(
        static_cast<std::size_t>(ov_pcm_total(&sound, -1)) * ears);
    auto* next = reinterpret_cast<char*>(samples->data());
    char* end = next + samples->size() * sizeof(std::int16_t);
    constexpr int isBigEndian = SDL_BYTEORDER == SDL_BIG_ENDIAN;
    for (long read = 1; read > 0 && next < end; next += std::max(read, 0L)) {
        read = ov_read(&sound, next, static_cast<int>(end - next), isBigEndian, 2, 1, nullptr);
    }
    return {.samples = {samples, samples->data()}, .count = samples->size()};
}

// Sounds are decoded on the pool when they are first needed, and stay. That takes an effect a frame
// or two, and a song less than the time in which its volume rises; songs are large, so they go when
// they end.
constexpr float longestEffect = 20; // seconds

class SdlSound final : public SoundOutput, public std::enable_shared_from_this<SdlSound> {
public:
    ~SdlSound() override {
        SDL_CloseAudioDevice(device_);
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    // A device of another kind gets the sum converted.
    bool open() {
        SDL_AudioSpec wanted{};
        wanted.freq = rate;
        wanted.format = AUDIO_S16SYS;
        wanted.channels = ears;
        wanted.samples = 1024;
        wanted.callback = fill;
        wanted.userdata = &mix_;
        SDL_AudioDeviceID found = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (found == 0) {
            return false;
        }
        SDL_CloseAudioDevice(device_);
        device_ = found;
        SDL_PauseAudioDevice(device_, 0);
        return true;
    }

    void start(int sound, const SoundClip& clip, float volume, bool isLooping) override {
        replaceLostDevice();
        mix_.start(sound, volume, isLooping);
        play(sound, clip);
    }
    void setVolume(int sound, float volume) override { mix_.setVolume(sound, volume); }
    void setPaused(int sound, bool isPaused) override { mix_.setPaused(sound, isPaused); }
    void stop(int sound) override { mix_.stop(sound); }

private:
    // A device goes with its cable, and all go when the system's sound server starts anew. The library then
    // plays on for nobody, so whatever sounds can go on in the next device.
    void replaceLostDevice() {
        double now = gameClock().realTime();
        if (SDL_GetAudioDeviceStatus(device_) == SDL_AUDIO_STOPPED && now >= nextSearch_) {
            nextSearch_ = now + betweenSearches;
            open();
        }
    }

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
    SDL_AudioDeviceID device_ = 0;
    double nextSearch_ = 0;
    std::map<std::string, Task<WaveMix::Waves>> waves_;
};

} // namespace

std::shared_ptr<SoundOutput> openSdlSound() {
    std::shared_ptr<SdlSound> output;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        output = std::make_shared<SdlSound>();
        if (output->open()) {
            return output;
        }
    }
    logWarning(std::string("There is no sound: ") + SDL_GetError());
    return nullptr;
}

} // namespace engine
