#pragma once

#include "engine/sound/sound_mixer.h"

#include <string>
#include <vector>

// What a player would have heard, one entry for each change: "start click", "stop music/farm". It
// is connected until the process's values are reset.
class SoundLog {
public:
    SoundLog() { engine::soundMixer().setOutput(output_); }

    std::vector<std::string> take() { return std::exchange(output_->lines, {}); }

private:
    struct Output final : engine::SoundOutput {
        void start(int sound, const engine::SoundClip& clip, float volume, bool) override {
            names[sound] = clip.name;
            write("start", sound);
            if (volume != 1) {
                setVolume(sound, volume);
            }
        }
        void setVolume(int sound, float volume) override {
            write("volume " + std::to_string(static_cast<int>(volume * 100 + 0.5f)), sound);
        }
        void setPaused(int sound, bool isPaused) override {
            write(isPaused ? "pause" : "resume", sound);
        }
        void stop(int sound) override { write("stop", sound); }
        void write(const std::string& what, int sound) {
            lines.push_back(what + " " + names[sound]);
        }

        std::map<int, std::string> names;
        std::vector<std::string> lines;
    };

    std::shared_ptr<Output> output_ = std::make_shared<Output>();
};
