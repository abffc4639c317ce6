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

void performReset(const Ref<GameScene>& scene, CallbackVoid callback) {
    if (scene) {
        scene->loading->show();
    }
    Api::Instance().resetProgress([scene, callback = std::move(callback)](bool success) {
        if (scene) {
            scene->loading->hide();
        }
        if (success) {
            TutorialManager::forgetWelcome();
            ApiAuth::reAuthenticateWithSameData(LoadGame::getOpenFirstSceneTask(), [] {});
            return;
        }
        if (scene) { // or the farm would just go on, as if he hadn't said yes
            NoInternetPopUp::createWithCancel(*scene, {});
        }
        callback();
    });
}

} // namespace

void ResetProgressRoute::startResetProgressRoute(GameScene& scene, CallbackVoid callback) {
    if (!ApiOnline::isOnline()) {
        NoInternetPopUp::createWithCancel(scene, std::move(callback));
        return;
    }
    ResetProgressConfirmationPopUp::create(
        scene, [scene = Ref<GameScene>(&scene), callback] { performReset(scene, callback); },
        callback);
}

} // namespace game
