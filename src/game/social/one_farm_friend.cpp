#include "game/social/one_farm_friend.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/translation.h"
#include "game/player/player_short.h"
#include "game/social/player_avatar_viewer.h"

#include <utility>

namespace game {

void OneFarmFriend::describe(ComponentClass& c) {
    c.required("farmfriendTypeLayout", &OneFarmFriend::farmfriendTypeLayout_);
    c.required("clickFarmFriendLayout", &OneFarmFriend::clickFarmFriendLayout_);
    c.required("avatar", &OneFarmFriend::avatar_);
    c.required("farmFriendName", &OneFarmFriend::farmFriendName_);
    c.required("farmLevel", &OneFarmFriend::farmLevel_);
    c.operation("onVisitClick", &OneFarmFriend::onVisitClick);
    c.operation("onRequestClick", &OneFarmFriend::onRequestClick);
}

void OneFarmFriend::createRow(Params params) {
    params_ = std::move(params);
    farmfriendTypeLayout_.setState(params_.friendType);
    if (params_.friendType == FarmFriendType::Normal) {
        avatar_->changeAvatar(*params_.friend_);
        farmFriendName_->setText(params_.friend_->friendName());
        farmLevel_->setText(Translation::_(
            "Farm level {count}", {{"count", std::to_string(params_.friend_->builder.farmLevel)}}));
    }
    setCanSend(params_.canSend);
}

void OneFarmFriend::setCanSend(bool canSend) {
    clickFarmFriendLayout_.setState(canSend && params_.friendType == FarmFriendType::Normal
                                        ? params_.clickMode
                                        : ClickFarmFriendMode::VisitRandomPersone);
}

} // namespace game
