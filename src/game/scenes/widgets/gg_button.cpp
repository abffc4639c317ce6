/*
 * Gives an object a click with a signal and an optional sound, and passes the enabled state and
 * the sprite on to the Button beside it. That Button is looked up when first needed and then kept.
 */
#include "game/scenes/widgets/gg_button.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/button.h"
#include "framework/device/sound_manager.h"

namespace game {

void GGButton::describe(ComponentClass& c) {
    c.optional("onClick", &GGButton::signalOnClick);
    c.optional("onClickSound", &GGButton::onClickSound);
    // The name stands for two things: the signal as a field, and this method, which also plays the
    // sound, as an operation.
    c.operation("onClick", &GGButton::onClick);
}

Button& GGButton::button() const {
    if (!button_) {
        button_ = object().find<Button>();
    }
    return *button_;
}

// A switch or a row has no Button and can always be pressed.
bool GGButton::isEnabled() const { return !object().find<Button>() || button().enabled(); }
// Needs a Button on the object, while isEnabled also answers without one.
void GGButton::setIsEnabled(bool enabled) { button().setEnabled(enabled); }

void GGButton::setBackgroundSprite(const std::shared_ptr<const Sprite>& sprite) {
    button().setSprite(sprite);
}

void GGButton::onClick() {
    signalOnClick.Invoke();
    if (onClickSound) {
        SoundManager::playEffect(onClickSound);
    }
}

} // namespace game
