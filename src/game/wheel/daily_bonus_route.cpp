#include "game/wheel/daily_bonus_route.h"

#include "game/hub/choose_level_scene.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/mini_route.h"
#include "game/scenes/prize_flight.h"
#include "game/wheel/daily_bonus_pop_up.h"

namespace game {

namespace {

DailyBonusPopUp::Params getDailyArgs() {
    return {DailyBonusManager::Instance().getDailyBonusMode(),
            Api::Instance().currentPlayer().dbonSpins};
}

Task<> spin(GameScene& hub, CallbackVoid callback) {
    for (bool goesOn = true; goesOn;) {
        DailyBonusPopUp::Params params = getDailyArgs();
        if (params.mode == DailyBonusMode::NotAvailable) {
            break;
        }
        Task<bool> spinning = DailyBonusPopUp::createPopUp(hub, params);
        goesOn = co_await spinning;
        Task<> landing = PrizeFlight::untilLanded(hub);
        co_await landing;
    }
    if (callback) {
        callback();
    }
}

} // namespace

void DailyBonusRoute::startRoute(GameScene& hub, CallbackVoid callback) {
    spin(hub, std::move(callback));
}

void DailyBonusRoute::miniRouteAutoOpenPopUp(GameScene& scene, MiniRouteParams& args,
                                             CallbackVoid callback) {
    bool isOnHub = dynamic_cast<ChooseLevelScene*>(&scene) != nullptr;
    if (!isOnHub || !DailyBonusManager::Instance().canAutoOpenDailyBonusPopUp()) {
        callback();
        return;
    }
    args.dailyBonusWasJustShown = true;
    startRoute(scene, std::move(callback));
}

} // namespace game
