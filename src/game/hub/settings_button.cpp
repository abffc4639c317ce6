#include "game/hub/settings_button.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/sprite_widget.h"
#include "framework/device/sound_manager.h"

namespace game {

void SettingsButton::describe(ComponentClass& c) {
    GGButton::describe(c);
    c.required("mode", &SettingsButton::mode_);
    c.required("icon", &SettingsButton::icon_);
    c.required("spriteOn", &SettingsButton::spriteOn_);
    c.required("spriteOff", &SettingsButton::spriteOff_);
}

bool SettingsButton::settingValue() const {
    return mode_ == Mode::Music ? SoundManager::isMusicOn() : SoundManager::isSoundOn();
}

void SettingsButton::onClick() {
    (mode_ == Mode::Music ? SoundManager::setIsMusicOn
                          : SoundManager::setIsSoundOn)(!settingValue());
    refreshIcon();
    GGButton::onClick();
}

void SettingsButton::refreshIcon() { icon_->setSprite(settingValue() ? spriteOn_ : spriteOff_); }

} // namespace game
