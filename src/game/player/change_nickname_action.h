#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/player/player_name.h"

#include <string>

namespace game {

// The player has named himself, his farm and his pet.
struct ChangeNicknameAction : PendingAction {
    std::string nickname;
    std::string farmName;
    std::string petName;

    ChangeNicknameAction() : PendingAction({.type = 8, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("nick", nickname);
        data("farmName", farmName);
        data("petName", petName);
    }
    void change(Player& player) const override {
        player.nickname = cleanPlayerName(nickname);
        player.farmName = cleanPlayerName(farmName);
        player.petName = cleanPlayerName(petName);
    }
};

} // namespace game
