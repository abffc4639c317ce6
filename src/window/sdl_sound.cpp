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
#include <span>
#include <string>
#include <utility>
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

using Recording = std::shared_ptr<OggVorbis_File>;

Recording openRecording(OptionalText file) {
    auto text = std::make_shared<const std::string>(std::move(file).value_or(""));
    SDL_RWops* bytes = SDL_RWFromConstMem(text->data(), static_cast<int>(text->size()));
    Recording recording(new OggVorbis_File{}, [text](OggVorbis_File* old) {
        ov_clear(old);
        delete old;
    });
    if (!bytes || ov_open_callbacks(bytes, recording.get(), nullptr, 0, reader) != 0) {
        logError("A sound can't be decoded");
        if (bytes) {
            SDL_RWclose(bytes);
        }
        return nullptr;
    }
    const vorbis_info& kind = *ov_info(recording.get(), -1);
    if (kind.rate != rate || kind.channels != ears) {
        logError("A sound isn't in stereo with 44100 samples a second");
        return nullptr;
    }
    return recording;
}

std::span<const std::int16_t> decodeNext(const Recording& recording, std::span<std::int16_t> to) {
    constexpr int isBigEndian = SDL_BYTEORDER == SDL_BIG_ENDIAN;
    long bytes = ov_read(recording.get(), reinterpret_cast<char*>(to.data()),
                         static_cast<int>(to.size_bytes()), isBigEndian, 2, 1, nullptr);
    return to.first(static_cast<std::size_t>(std::max(bytes, 0L)) / sizeof to[0]);
}

WaveMix::Waves decodeWhole(const Recording& recording) {
    auto samples = std::make_shared<std::vector<std::int16_t>>(
        static_cast<std::size_t>(ov_pcm_total(recording.get(), -1)) * ears);
    std::span<std::int16_t> left = *samples;
    while (std::size_t count = decodeNext(recording, left).size()) {
        left = left.subspan(count);
    }
    return [samples](std::size_t from) {
        return std::span<const std::int16_t>(*samples).subspan(from);
    };
}

WaveMix::Waves decodeWhileHeard(const Recording& recording) {
    return [recording, samples = std::vector<std::int16_t>(1024)](std::size_t from) mutable {
        if (from == 0) {
            ov_pcm_seek(recording.get(), 0);
        }
        return decodeNext(recording, samples);
    };
}

// Effects are decoded on the pool when they are first needed, which takes a frame or two, and stay.
// Songs would be too large for that, and late.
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
        lookForDevice();
        if (device_ == 0 && !isLooping) {
            return; // it would only be heard when a device comes
        }
        mix_.start(sound, volume, isLooping);
        play(sound, clip);
    }
    void setVolume(int sound, float volume) override { mix_.setVolume(sound, volume); }
    void setPaused(int sound, bool isPaused) override { mix_.setPaused(sound, isPaused); }
    void stop(int sound) override { mix_.stop(sound); }

private:
    // A device comes and goes with its cable, and all go when the system's sound server starts anew. The
    // library then plays on for nobody, so whatever sounds can go on in the next device.
    void lookForDevice() {
        double now = gameClock().realTime();
        if (SDL_GetAudioDeviceStatus(device_) == SDL_AUDIO_STOPPED && now >= nextSearch_ &&
            SDL_GetNumAudioDevices(0) != 0) {
            nextSearch_ = now + betweenSearches;
            open();
        }
    }

    static void fill(void* mix, Uint8* next, int bytes) {
        static_cast<WaveMix*>(mix)->fill({reinterpret_cast<std::int16_t*>(next),
                                          static_cast<std::size_t>(bytes) / sizeof(std::int16_t)});
    }

    static Task<WaveMix::Waves> wavesOf(const SoundClip& clip) {
        return runOnPool([clip, resources = platform().resources]() -> WaveMix::Waves {
            Recording recording = openRecording(resources->read(soundFile(clip.name)));
            if (!recording) {
                return nullptr;
            }
            return clip.length <= longestEffect ? decodeWhole(recording)
                                                : decodeWhileHeard(recording);
        });
    }

    Task<> play(int sound, SoundClip clip) {
        if (clip.length <= longestEffect && !waves_.contains(clip.name)) {
            waves_.emplace(clip.name, wavesOf(clip));
        }
        Task<WaveMix::Waves> opening =
            clip.length <= longestEffect ? waves_.at(clip.name) : wavesOf(clip);
        WaveMix::Waves waves = co_await opening;
        waves ? mix_.setWaves(sound, waves) : mix_.stop(sound);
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
    return output;
}

} // namespace engine
