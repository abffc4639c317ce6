#pragma once

#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "engine/ui/touch.h"

namespace engine {

// Makes a touchable object sound when it is clicked, as long as the player wants effects.
class ClickSound : public Component, public TouchReceiver {
public:
    static void describe(ComponentClass& c);

    std::shared_ptr<const SoundClip> sound;
    float volume = 1;

private:
    void onClick() override;
};

} // namespace engine
