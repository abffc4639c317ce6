#pragma once

#include "engine/animation/animator.h"
#include "engine/sound/sound_clip.h"
#include "game/fwd.h"

#include <memory>

namespace engine {
class AudioSource;
}

namespace game {

// What is heard while somebody on the farm makes a movement. It is as loud as he is near the middle of
// what the player sees.
class AnimationStartSound final : public StateBehaviour {
public:
    enum class Repeat { Once, Infinite, MultipleTimes };

    std::shared_ptr<const SoundClip> sound;
    Repeat repeat = Repeat::Once;
    int repeatTimes = 0;
    float pauseBetweenRepeat = 0; // seconds of silence
    float minWalkSpeed = 0;       // it only begins while the animator's "WalkSpeed" is as high
    float volume = 1;             // near the middle of the view

    static float volumeAt(float distance);

    // Gives a puppet the sounds that belong to its movements.
    static void addTo(Animator& animator, bool wearsShoes);

private:
    void onStateEnter(Animator& animator) override;
    void onStateUpdate(Animator& animator) override;
    void onStateExit(Animator& animator) override;
    bool shouldPlay(const Animator& animator);

    Ref<AudioSource> source_;
    int playedTimes_ = 0;
    float silence_ = 0;
};

} // namespace game
