#pragma once

#include "engine/objects/layout_event.h"
#include "engine/sound/sound_clip.h"
#include "engine/ui/touch.h"
#include "game/scenes/fwd.h"

#include <memory>

namespace game {

// What every clickable thing of the game is. A Button beside it shows whether it is pressed.
class GGButton : public Component, public TouchReceiver {
public:
    static void describe(ComponentClass& c);

    LayoutEvent<> signalOnClick;
    std::shared_ptr<const SoundClip> onClickSound;

    Button& button() const;
    bool isEnabled() const;
    void setIsEnabled(bool enabled);
    // The same for all of its states.
    void setBackgroundSprite(const std::shared_ptr<const Sprite>& sprite);

    void onClick() override;

private:
    mutable Ref<Button> button_;
};

} // namespace game
