#pragma once

#include "game/player/pending_action.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// The player has chosen his picture.
struct ChangeAvatarAction : PendingAction {
    int avatar = 1;

    ChangeAvatarAction() : PendingAction({.type = 34, .shouldBeRepeated = true}) {}
    bool isValid() const override { return true; } // a negative one means the first

private:
    void describe(JsonFields& data) override { data("avatar", avatar); }
    void change(Player& player) const override {
        AvatarPendingActionUtils::setAvatar(player, avatar);
    }
};

} // namespace game
