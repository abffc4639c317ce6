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

} // namespace

Task<bool> DailyBonusRoute::spin() {
    for (bool goesOn = true; goesOn;) {
        DailyBonusPopUp::Params params = getDailyArgs();
        if (params.mode == DailyBonusMode::NotAvailable) {
            break;
        }
        Task<bool> spinning = DailyBonusPopUp::createPopUp(scene(), params);
        goesOn = co_await spinning;
        Task<> landing = PrizeFlight::untilLanded(scene());
        co_await landing;
    }
    co_return true;
}

// A new day may bring the wheel's button back while a prize is still on its way home. Then the wheel comes by
// itself, and once.
void DailyBonusRoute::startRoute(GameScene& hub, CallbackVoid callback) {
    DailyBonusRoute& route = hub.route<DailyBonusRoute>();
    route.start([&] { return route.spin(); },
                [callback](bool) {
                    if (callback) {
                        callback();
                    }
                });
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
