#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <map>
#include <mutex>
#include <span>
#include <vector>

namespace engine {

// Adds up all that sounds into what a loudspeaker gets. It is told what changes by the game's thread, and
// asked for the next waves by that of the device.
//
// Nothing in it jumps, for a loudspeaker that has to jump clicks. What is stopped, paused or changed in
// volume glides there within a few hundredths of a second, and so begins a loop, which may start amid its
// waves. Where many sounds at once are louder than the device can be, their peaks are bent rather than
// cut, which would crackle.
class WaveMix {
public:
    // Gives some samples from there on, of the left and the right ear in turn, or none at the end. It is
    // asked for one after the other, and for a loop from 0 again.
    using Waves = std::function<std::span<const std::int16_t>(std::size_t from)>;

    // Silent until its waves are there.
    void start(int sound, float volume, bool isLooping);
    void setWaves(int sound, Waves waves);
    void setVolume(int sound, float volume);
    void setPaused(int sound, bool isPaused);
    void stop(int sound);

    void fill(std::span<std::int16_t> next);

private:
    struct Sound {
        float volume = 1;
        bool isLooping = false;
        bool isPaused = false;
        bool isStopped = false;
        float heard = 0; // the volume reached so far
        Waves waves;
        std::size_t at = 0;
        std::span<const std::int16_t> next;
        bool isAtEnd = false;

        bool isStill() const;
        bool hasEnded() const { return isAtEnd || (isStopped && isStill()); }
        void goOn();
    };

    template <class Change> void change(int sound, Change change);
    void add(Sound& sound);
    void forgetEnded();

    std::mutex mutex_;
    std::map<int, Sound> sounds_;
    std::vector<float> sum_;
};

} // namespace engine
