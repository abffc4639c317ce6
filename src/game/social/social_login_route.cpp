#include "game/social/social_login_route.h"

#include "engine/values/log.h"
#include "game/hub/api_auth.h"
#include "game/hub/load_game.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/loading_overlay.h"
#include "game/social/friends_manager.h"
#include "game/social/social.h"
#include "game/social/social_ensure_profiles_merged_route.h"

namespace game {

namespace {

// Both end with the scene, as all that waits for them.

Task<> logInOver(GameScene& scene, CallbackSuccess callback) {
    LoadingOverlay::Cover waiting(&scene);
    Task<SocialAuthenticate::Login> loggingIn = SocialAuthenticate::Instance().logIn();
    SocialAuthenticate::Login login = co_await loggingIn;
    waiting.end();
    if (!login) {
        callback(false);
        co_return;
    }
    SocialEnsureProfilesMergedRoute::onLogIn();
    ApiAuth::makeSocialLoggenIn(*login);
    FriendsManager::Instance().forceReloadFriends([] { logInfo("Friends updated"); });

    using Merge = SocialEnsureProfilesMergedRoute;
    Task<Merge::Result> merging = Merge::startRoute(login);
    Merge::Result merged = co_await merging;
    if (merged.isReloginRequired) {
        ApiAuth::reAuthenticateWithSameData(LoadGame::getOpenFirstSceneTask(), [] {});
    } else {
        callback(true);
    }
}

Task<> logOutOver(GameScene& scene, CallbackSuccess callback) {
    LoadingOverlay::Cover waiting(&scene);
    Task<bool> loggingOut = SocialAuthenticate::Instance().logOut();
    bool isLoggedOut = co_await loggingOut;
    waiting.end();
    if (isLoggedOut) {
        ApiAuth::makeSocialLoggedOut();
        SocialEnsureProfilesMergedRoute::onLogOut();
    }
    callback(isLoggedOut);
}

} // namespace

bool SocialLoginRoute::isFacebookAllowed() { return ApiAuth::isSocialSupported(); }

void SocialLoginRoute::logIn(GameScene& scene, CallbackSuccess callback) {
    if (ApiAuth::fbData()) {
        callback(true);
    } else {
        logInOver(scene, std::move(callback));
    }
}

void SocialLoginRoute::logOut(GameScene& scene, CallbackSuccess callback) {
    logOutOver(scene, std::move(callback));
}

} // namespace game
