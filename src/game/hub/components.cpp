#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/hub/choose_level_scene.h"
#include "game/hub/farm_icon.h"
#include "game/hub/language_setting_pop_up.h"
#include "game/hub/launcher.h"
#include "game/hub/play_button.h"
#include "game/hub/player_avatar_pop_up.h"
#include "game/hub/player_profile_pop_up.h"
#include "game/hub/right_panel.h"
#include "game/hub/right_settings_panel.h"
#include "game/hub/settings_button.h"
#include "game/hub/terms_of_service_pop_up.h"

namespace game {

void registerHubComponents() {
    registerComponents<Launcher, ChooseLevelScene, TermsOfServicePopUp>();
    registerComponents<PlayButton, FarmIcon, RightPanel>();
    registerComponents<PlayerProfilePopUp, PlayerAvatarPopUp, OneAvatarButton>();
    registerComponents<RightSettingsPanel, SettingsButton, LanguageSettingPopUp,
                       OneLanguageButton>();
}

} // namespace game
