#pragma once

#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "game/fwd.h"

#include <memory>

namespace game {

// Makes a product heard when it begins to fly.
class ProductFlySound final : public Component {
public:
    static void describe(ComponentClass& c);

    std::shared_ptr<const SoundClip> soundOnFly;

private:
    void onStart() override;
};

} // namespace game
