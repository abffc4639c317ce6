#pragma once

#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "game/fwd.h"

#include <memory>
#include <vector>

namespace game {

// What is always heard on the farm, as long as the player wants sounds.
class MapBackgroundSound final : public Component {
public:
    static void describe(ComponentClass& c);

    std::vector<std::shared_ptr<const SoundClip>> sounds;

private:
    void onEnable() override;
    void onDisable() override;
    void onSoundChanged();

    std::vector<Ref<AudioSource>> sources_;
};

} // namespace game
