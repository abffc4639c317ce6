#include "game/social/facebook/facebook_authenticate.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "game/analytics/statistics2_facebook.h"
#include "game/player/build_settings.h"

#include <exception>

namespace game {

namespace {

void prepareSdk(SocialSdk& sdk) {
    Statistics2_Facebook::onSdkReady();
    if (sdk.isInitialised()) {
        sdk.activateApp();
        sdk.setLogsEventsItself(false); // the game does
        sdk.setCollectsAdvertiserId(true);
    }
}

SocialAuthenticate::Login presentLogin() {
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

} // namespace

Task<bool> FacebookAuthenticate::initSDK() {
    if (BuildSettings::get().facebookAppId.empty()) {
        co_return false;
    }
    std::shared_ptr<SocialSdk> sdk = platform().social;
    try {
        if (!sdk->isInitialised()) {
            Task<> starting = sdk->initialise();
            co_await starting;
        }
        prepareSdk(*sdk);
    } catch (const std::exception& failure) {
        logFailure(failure);
    }
    co_return sdk->isInitialised();
}

Task<SocialAuthenticate::Login> FacebookAuthenticate::isLoggedIn() {
    try {
        co_return presentLogin();
    } catch (const std::exception& failure) {
        logFailure(failure);
    }
    co_return std::nullopt;
}

// Whatever the dialog says: only a login counts.
Task<SocialAuthenticate::Login> FacebookAuthenticate::logIn() {
    try {
        Task<> loggingIn = platform().social->logIn(params_.permissions);
        co_await loggingIn;
        co_return presentLogin();
    } catch (const std::exception& failure) {
        logFailure(failure);
    }
    co_return std::nullopt;
}

Task<bool> FacebookAuthenticate::logOut() {
    try {
        platform().social->logOut();
        co_return true;
    } catch (const std::exception& failure) {
        logFailure(failure);
    }
    co_return false;
}

} // namespace game
