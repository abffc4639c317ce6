#include "game/hub/right_settings_panel.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/grid.h"
#include "framework/device/application_package.h"
#include "framework/texts/translation.h"
#include "game/hub/api_auth.h"
#include "game/hub/language_setting_pop_up.h"
#include "game/hub/reset_progress_route.h"
#include "game/player/api.h"
#include "game/player/build_settings.h"
#include "game/player/game_config.h"
#include "game/player/player.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/messages/change_player_name_pop_up.h"
#include "game/scenes/messages/message_pop_ups.h"
#include "game/scenes/widgets/candy_label.h"
#include "game/social/like_mini_route.h"
#include "game/social/social_login_route.h"

#include <algorithm>

namespace game {

void RightSettingsPanel::describe(ComponentClass& c) {
    c.required("rows", &RightSettingsPanel::rows_);
    c.optional("socialLogIn", &RightSettingsPanel::socialLogIn_);
    c.optional("socialLogOut", &RightSettingsPanel::socialLogOut_);
    c.optional("help", &RightSettingsPanel::help_);
    c.optional("rate", &RightSettingsPanel::rate_);
    c.required("idLabel", &RightSettingsPanel::idLabel_);
    c.operation("onSocialLogIn", &RightSettingsPanel::onSocialLogIn);
    c.operation("onSocialLogOut", &RightSettingsPanel::onSocialLogOut);
    c.operation("onHelpClick", &RightSettingsPanel::onHelpClick);
    c.operation("onRateClick", &RightSettingsPanel::onRateClick);
    c.operation("onChangeNameClick", &RightSettingsPanel::onChangeNameClick);
    c.operation("onLanguageClick", &RightSettingsPanel::onLanguageClick);
    c.operation("onResetProgress", &RightSettingsPanel::onResetProgress);
}

void RightSettingsPanel::onStart() {
    // What leads nowhere is hidden.
    if (help_) {
        help_->setActive(!BuildSettings::get().facebookGroupId.empty());
    }
    if (rate_) {
        rate_->setActive(IsPackageInstalled::hasStorePage(GameConfig::PackageId()));
    }
    const std::string& id = Api::Instance().currentPlayer().playerId;
    idLabel_->setText(Translation::_("My ID: {id}", {{"id", id.substr(0, 8)}}));
    arrangeRows();
}

// Above the button that deletes everything.
void RightSettingsPanel::arrangeRows() {
    constexpr float room = 720;
    constexpr float height = 96;
    constexpr float widestGap = 24;
    auto shown = static_cast<float>(std::ranges::count_if(
        rows_->object().children(), [](const Object* row) { return row->isActive(); }));
    rows_->padding.y = std::min(widestGap, (room - shown * height) / std::max(shown - 1, 1.0f));
    rows_->reposition();
}

void RightSettingsPanel::refreshSocialButton() {
    bool isLoggedIn = ApiAuth::fbData().has_value();
    if (socialLogIn_ && socialLogOut_) {
        socialLogIn_->setActive(SocialLoginRoute::isFacebookAllowed() && !isLoggedIn);
        socialLogOut_->setActive(SocialLoginRoute::isFacebookAllowed() && isLoggedIn);
    }
    arrangeRows();
}

void RightSettingsPanel::onHelpClick() { LikeMiniRoute::openGameGroup(); }

void RightSettingsPanel::onRateClick() {
    if (IsPackageInstalled::openStore(GameConfig::PackageId())) {
        RateGamePopUp::markRated();
    }
}

void RightSettingsPanel::onChangeNameClick() {
    ChangePlayerNamePopUp::createPopUp(*GameScene::activeScene(),
                                       ChangePlayerNamePopUp::Mode::ChangeNickname);
}

void RightSettingsPanel::onLanguageClick() {
    PopUp::openPopUp<LanguageSettingPopUp>(*GameScene::activeScene(), "LanguageSettingPopUp");
}

void RightSettingsPanel::onResetProgress() {
    ResetProgressRoute::startResetProgressRoute(*GameScene::activeScene(), [] {});
}

} // namespace game
