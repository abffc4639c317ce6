#include "game/social/check_box_friend.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/button.h"
#include "game/scenes/widgets/candy_label.h"
#include "game/scenes/widgets/web_sprite.h"

namespace game {

void CheckBoxFriend::describe(ComponentClass& c) {
    c.required("playerNameLabel", &CheckBoxFriend::playerNameLabel_);
    c.required("photo", &CheckBoxFriend::photo_);
    c.required("checkBox", &CheckBoxFriend::checkBox_);
    c.operation("onCheckBoxClick", &CheckBoxFriend::onCheckBoxClick);
}

void CheckBoxFriend::createCheckBoxFriend(const SocialFriend& shown, bool isSelected) {
    friend_ = shown;
    photo_->setSpriteUrl(shown.photo);
    playerNameLabel_->setText(shown.firstName);
    checkBox_->setValueSilently(isSelected);
}

bool CheckBoxFriend::isSelected() const { return checkBox_->value(); }
void CheckBoxFriend::select() { checkBox_->setValue(true); }
void CheckBoxFriend::deselect() { checkBox_->setValue(false); }

} // namespace game
