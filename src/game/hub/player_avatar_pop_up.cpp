#include "game/hub/player_avatar_pop_up.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/sprite_widget.h"
#include "game/assets/global_icon_storage.h"
#include "game/hub/api_auth.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/player/change_avatar_action.h"
#include "game/player/player.h"
#include "game/scenes/widgets/web_sprite.h"
#include "game/social/social_login_route.h"

#include <cstddef>

namespace game {

void OneAvatarButton::describe(ComponentClass& c) {
    GGButton::describe(c);
    c.required("picture", &OneAvatarButton::picture);
    c.required("checkMark", &OneAvatarButton::checkMark);
}

void PlayerAvatarPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("allButtons", &PlayerAvatarPopUp::allButtons_);
    c.required("facebookLayout", &PlayerAvatarPopUp::facebookLayout_);
    c.required("facebookPhoto", &PlayerAvatarPopUp::facebookPhoto_);
    c.required("avatarConnectToFacebook", &PlayerAvatarPopUp::avatarConnectToFacebook_);
}

void PlayerAvatarPopUp::onStart() {
    for (std::size_t i = 0; i < allButtons_.size(); ++i) {
        int avatar = static_cast<int>(i);
        allButtons_[i]->picture->setSprite(GlobalIconStorage::Instance().getDefaultAvatar(avatar));
        allButtons_[i]->signalOnClick.AddListener([this, avatar] { onAvatarClick(avatar); });
    }
    showPhoto();
    select(Api::Instance().currentPlayer().avatar);
    signalOnClose.AddListener(bind(this, &PlayerAvatarPopUp::save));
}

void PlayerAvatarPopUp::select(int avatar) {
    selected_ = avatar;
    for (std::size_t i = 0; i < allButtons_.size(); ++i) {
        allButtons_[i]->checkMark->setActive(static_cast<int>(i) == avatar);
    }
}

void PlayerAvatarPopUp::onAvatarClick(int avatar) {
    if (avatar != 0 || ApiAuth::fbData()) {
        select(avatar);
        hideInitiated();
    } else {
        SocialLoginRoute::logIn(*parentScene(), [self = Ref<PlayerAvatarPopUp>(this)](bool) {
            if (self) {
                self->showPhoto();
            }
        });
    }
}

void PlayerAvatarPopUp::showPhoto() {
    bool canLogIn = SocialLoginRoute::isFacebookAllowed();
    bool isLoggedIn = ApiAuth::fbData().has_value();
    facebookLayout_.setState(isLoggedIn || canLogIn ? FacebookLayout::WithFacebook
                                                    : FacebookLayout::NoFacebook);
    if (isLoggedIn) {
        facebookPhoto_->setSpriteUrl(Api::Instance().currentPlayer().photo);
    } else if (canLogIn) {
        allButtons_.at(0)->picture->setSprite(avatarConnectToFacebook_);
    }
}

void PlayerAvatarPopUp::save() {
    ChangeAvatarAction action;
    action.avatar = selected_;
    ApiPendingActions::Instance().addAction(action);
}

} // namespace game
