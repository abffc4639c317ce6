#pragma once

#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "framework/signals/signals.h"
#include "game/scenes/fwd.h"

#include <memory>
#include <string>

namespace game {

// The picture of a pop-up's frame, with the title and the button that closes it.
class PopUpBackground final : public Component {
public:
    static void describe(ComponentClass& c);

    void setTitle(std::string title);
    void setBackground(std::shared_ptr<const Sprite> sprite);
    void show();
    void hide();
    // Leaves the player no way to close it.
    void hideCloseButton();

    // The close button was clicked.
    SignalVoid signalOnClose;

private:
    void onCloseClick() { signalOnClose.Invoke(); }

    Ref<CandyLabel> popUpTitle_;
    Ref<Object> closeButton_;
    std::shared_ptr<const SoundClip> soundOnOpen_;
    std::shared_ptr<const SoundClip> soundOnClose_;
};

} // namespace game
