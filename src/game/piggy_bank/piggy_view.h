#pragma once

#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "game/fwd.h"

#include <memory>
#include <vector>

namespace engine {
class Animator;
}

namespace game {

// The piggy bank. Through its window one sees how full it is.
class PiggyView final : public Component {
public:
    static void describe(ComponentClass& c);

    void showCoins(int coins);
    void swallow(); // a coin that arrives
    void open();

private:
    Ref<Animator> pig_;
    Ref<SpriteWidget> heap_;
    std::vector<std::shared_ptr<const Sprite>> heaps_; // a part of the bank each
    std::shared_ptr<const SoundClip> soundSwallow_;
    std::shared_ptr<const SoundClip> soundOpen_;
};

} // namespace game
