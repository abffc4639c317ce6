#pragma once

#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "game/fwd.h"

#include <memory>
#include <vector>

namespace engine {
class ProgressBar;
}

namespace game {

class BackwardTimer;
class GrowUpEventGift;

// Who lives in the nest, how far he has grown, and which gifts are still to come.
class GrowUpEventBar final : public Component {
public:
    static void describe(ComponentClass& c);

    // After so many levels since he hatched.
    void show(int levelsPassed);
    // He grows by a level before the player's eyes.
    void grow();

private:
    void showOwl();

    int level_ = 0;
    Ref<ProgressBar> progressRunner_;
    Ref<SpriteWidget> owl_;
    std::vector<std::shared_ptr<const Sprite>> owls_; // from the egg on, one for each level
    std::vector<Ref<GrowUpEventGift>> gifts_;
    Ref<BackwardTimer> backwardTimer_;
    Ref<UTweenManager> tween_;
    std::shared_ptr<const SoundClip> soundGrow_;
};

} // namespace game
