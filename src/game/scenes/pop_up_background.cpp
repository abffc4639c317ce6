#include "game/scenes/pop_up_background.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/sprite_widget.h"
#include "framework/device/sound_manager.h"
#include "game/scenes/widgets/candy_label.h"

#include <utility>

namespace game {

void PopUpBackground::describe(ComponentClass& c) {
    c.optional("popUpTitle", &PopUpBackground::popUpTitle_);
    c.optional("closeButton", &PopUpBackground::closeButton_);
    c.optional("soundOnOpen", &PopUpBackground::soundOnOpen_);
    c.optional("soundOnClose", &PopUpBackground::soundOnClose_);
    c.operation("onCloseClick", &PopUpBackground::onCloseClick);
}

void PopUpBackground::setTitle(std::string title) {
    if (popUpTitle_) {
        popUpTitle_->setText(std::move(title));
    }
}

void PopUpBackground::setBackground(std::shared_ptr<const Sprite> sprite) {
    if (auto* shown = object().find<SpriteWidget>()) {
        shown->setSprite(std::move(sprite));
    }
}

void PopUpBackground::show() {
    if (soundOnOpen_) {
        SoundManager::playEffect(soundOnOpen_);
    }
}

void PopUpBackground::hide() {
    if (soundOnClose_) {
        SoundManager::playEffect(soundOnClose_);
    }
}

void PopUpBackground::hideCloseButton() {
    if (closeButton_) {
        closeButton_->setActive(false);
    }
}

} // namespace game
