#include "game/social/social_authenticate.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "game/analytics/statistics2_facebook.h"
#include "game/player/build_settings.h"
#include "game/social/social_auth_data.h"

namespace game {

Task<bool> SocialAuthenticate::initSDK() {
    if (BuildSettings::get().facebookAppId.empty()) {
        co_return false;
    }
    std::shared_ptr<SocialSdk> sdk = platform().social;
    if (!sdk->isInitialised()) {
        Task<> starting = sdk->initialise();
        co_await starting;
    }
    Statistics2_Facebook::onSdkReady();
    if (!sdk->isInitialised()) {
        co_return false;
    }
    sdk->activateApp();
    sdk->setLogsEventsItself(false); // the game does
    sdk->setCollectsAdvertiserId(true);
    co_return true;
}

std::optional<SocialAuthData> SocialAuthenticate::isLoggedIn() {
    std::optional<SocialSdk::AccessToken> token = platform().social->accessToken();
    if (!token) {
        return std::nullopt;
    }
    SocialAuthData login;
    login.providerId = SocialAuthData::ID_FACEBOOK;
    login.token = token->text;
    login.userId = token->userId;
    return login;
}

} // namespace game
