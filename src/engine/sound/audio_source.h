#pragma once

#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"

#include <memory>

namespace engine {

// Plays one clip at a time, as long as its object is active.
class AudioSource final : public Component {
public:
    static void describe(ComponentClass& c);

    const std::shared_ptr<const SoundClip>& clip() const { return clip_; }
    // Another clip is silent until it is played.
    void setClip(std::shared_ptr<const SoundClip> clip);
    float volume() const { return volume_; }
    void setVolume(float volume);
    bool isLooping() const { return isLooping_; }
    void setLooping(bool isLooping) { isLooping_ = isLooping; }

    // From the start, or from where it was paused. Does nothing without a clip.
    void play();
    void pause();
    void stop();
    bool isPlaying() const;

private:
    void onDisable() override { stop(); }

    std::shared_ptr<const SoundClip> clip_;
    float volume_ = 1;
    bool isLooping_ = false;
    bool isPaused_ = false;
    int sound_ = 0;
};

} // namespace engine
