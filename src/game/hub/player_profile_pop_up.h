#pragma once

#include "game/scenes/messages/change_player_name_pop_up.h"

namespace game {

// Who the player is: his picture, and how he, his farm and his dog are called. From here he changes all
// that.
class PlayerProfilePopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

private:
    using Name = ChangePlayerNamePopUp::Mode;

    void onStart() override;
    void showNames();
    void changePlayerName() { rename(Name::ChangeNickname); }
    void changeFarmTitle() { rename(Name::ChangeFarmName); }
    void changePetName() { rename(Name::ChangePetName); }
    Task<> rename(Name name);
    void changeAvatar();
    void changeLanguage();
    void resetProgress();

    Ref<Label> idLabel_;
    Ref<Label> nameLabel_;
    Ref<Label> farmTitleLabel_;
    Ref<Label> petNameLabel_;
};

} // namespace game
