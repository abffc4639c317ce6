#include "game/hub/player_profile_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/translation.h"
#include "game/hub/language_setting_pop_up.h"
#include "game/hub/player_avatar_pop_up.h"
#include "game/hub/reset_progress_route.h"
#include "game/player/api.h"
#include "game/player/name_in_texts.h"
#include "game/player/player.h"

namespace game {

void PlayerProfilePopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("idLabel", &PlayerProfilePopUp::idLabel_);
    c.required("nameLabel", &PlayerProfilePopUp::nameLabel_);
    c.required("farmTitleLabel", &PlayerProfilePopUp::farmTitleLabel_);
    c.required("petNameLabel", &PlayerProfilePopUp::petNameLabel_);
    c.operation("changePlayerName", &PlayerProfilePopUp::changePlayerName);
    c.operation("changeFarmTitle", &PlayerProfilePopUp::changeFarmTitle);
    c.operation("changePetName", &PlayerProfilePopUp::changePetName);
    c.operation("changeAvatar", &PlayerProfilePopUp::changeAvatar);
    c.operation("changeLanguage", &PlayerProfilePopUp::changeLanguage);
    c.operation("resetProgress", &PlayerProfilePopUp::resetProgress);
}

void PlayerProfilePopUp::onStart() {
    const std::string& id = Api::Instance().currentPlayer().playerId;
    idLabel_->setText(Translation::_("My ID: {id}", {{"id", id.substr(0, 8)}}));
    showNames();
}

void PlayerProfilePopUp::showNames() {
    const Player& player = Api::Instance().currentPlayer();
    nameLabel_->setText(playerName());
    farmTitleLabel_->setText(player.farmName.empty() ? Translation::_("Tillowmere")
                                                     : player.farmName);
    petNameLabel_->setText(player.petName.empty() ? Translation::_("Dog") : player.petName);
}

Task<> PlayerProfilePopUp::rename(Name name) {
    Task<bool> naming = ChangePlayerNamePopUp::createPopUp(*parentScene(), name);
    co_await naming;
    showNames();
}

// What follows takes this one's place.

void PlayerProfilePopUp::changeAvatar() {
    if (!hideStarted()) {
        PopUp::openPopUp<PlayerAvatarPopUp>(*parentScene(), "PlayerAvatarPopUp");
        hide();
    }
}

void PlayerProfilePopUp::changeLanguage() {
    if (!hideStarted()) {
        PopUp::openPopUp<LanguageSettingPopUp>(*parentScene(), "LanguageSettingPopUp");
        hide();
    }
}

void PlayerProfilePopUp::resetProgress() {
    if (!hideStarted()) {
        ResetProgressRoute::startResetProgressRoute(*parentScene(), [] {});
        hide();
    }
}

} // namespace game
