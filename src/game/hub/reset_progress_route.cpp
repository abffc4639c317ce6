#include "game/hub/reset_progress_route.h"

#include "game/hub/api_auth.h"
#include "game/hub/load_game.h"
#include "game/hub/tutorial_manager.h"
#include "game/player/api.h"
#include "game/player/api_online.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/loading_overlay.h"
#include "game/scenes/messages/message_pop_ups.h"

namespace game {

namespace {

void performReset(const Ref<LoadingOverlay>& loading, CallbackVoid callback) {
    if (loading) {
        loading->show();
    }
    Api::Instance().resetProgress([loading, callback = std::move(callback)](bool success) {
        if (loading) {
            loading->hide();
        }
        if (success) {
            TutorialManager::forgetWelcome();
            ApiAuth::reAuthenticateWithSameData(LoadGame::getOpenFirstSceneTask(), [] {});
        } else {
            callback();
        }
    });
}

} // namespace

void ResetProgressRoute::startResetProgressRoute(GameScene& scene, CallbackVoid callback) {
    if (!ApiOnline::isOnline()) {
        NoInternetPopUp::createWithCancel(scene, std::move(callback));
        return;
    }
    ResetProgressConfirmationPopUp::create(
        scene, [loading = scene.loading, callback] { performReset(loading, callback); }, callback);
}

} // namespace game
