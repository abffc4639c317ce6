#include "game/social/player_avatar_viewer.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "game/assets/global_icon_storage.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/widgets/web_sprite.h"
#include "game/social/request_info.h"

namespace game {

void PlayerAvatarViewer::describe(ComponentClass& c) {
    c.required("picture", &PlayerAvatarViewer::picture_);
    c.required("photo", &PlayerAvatarViewer::photo_);
    c.optional("labelFarmLevel", &PlayerAvatarViewer::labelFarmLevel_);
}

void PlayerAvatarViewer::changeAvatar(const PlayerShort& player) {
    show(player.avatar, player.photo, player.builder.farmLevel);
}

void PlayerAvatarViewer::changeAvatar(const RequestInfo& request) {
    show(request.avatar, request.photo, request.farmLevel);
}

void PlayerAvatarViewer::keepPhoto() { photo_->putInCache = true; }

void PlayerAvatarViewer::show(int avatar, const std::string& photo, int farmLevel) {
    std::string url = avatar > 0 ? "" : photo;
    if (url.empty() || url != photo_->spriteUrl()) { // or it would replace the photo that has come
        picture_->setSprite(GlobalIconStorage::Instance().getDefaultAvatar(avatar));
    }
    photo_->setSpriteUrl(url);
    if (labelFarmLevel_) {
        labelFarmLevel_->setText(std::to_string(farmLevel));
    }
}

void PlayerAvatarAutoUpdate::describe(ComponentClass& c) { c.needs<PlayerAvatarViewer>(); }

void PlayerAvatarAutoUpdate::onWake() { object().find<PlayerAvatarViewer>()->keepPhoto(); }

void PlayerAvatarAutoUpdate::onEnable() {
    Api::Instance().signalPlayerUpdated.AddListener(
        bind(this, &PlayerAvatarAutoUpdate::updateAvatar));
    updateAvatar(Api::Instance().currentPlayer());
}

void PlayerAvatarAutoUpdate::onDisable() {
    Api::Instance().signalPlayerUpdated.RemoveListener(
        bind(this, &PlayerAvatarAutoUpdate::updateAvatar));
}

void PlayerAvatarAutoUpdate::updateAvatar(const Player& player) {
    object().find<PlayerAvatarViewer>()->changeAvatar(player);
}

} // namespace game
