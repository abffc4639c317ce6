#include "game/farm/growth/farm_level_up_route.h"

#include "framework/signals/awaitable_callback.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/growth/farm_level_up_pop_up.h"
#include "game/scenes/prize_flight.h"

namespace game {

void FarmLevelUpRoute::route(GameScene& scene, CallbackVoid callback) {
    if (!FarmLevelManager::Instance().isTimeToLevelUp()) {
        callback();
        return;
    }
    FarmLevelUpRoute& route = scene.route<FarmLevelUpRoute>();
    route.start([&] { return route.celebrate(); }, [callback](bool) { callback(); });
}

Task<> FarmLevelUpRoute::show(GameScene& scene) {
    AwaitableCallback<> celebrated;
    route(scene, celebrated);
    return celebrated.Wait();
}

Task<bool> FarmLevelUpRoute::celebrate() {
    FarmLevelManager& farm = FarmLevelManager::Instance();
    Task<> landing = PrizeFlight::untilLanded(scene()); // what has brought the experience
    co_await landing;
    Task<bool> closing = FarmLevelUpPopUp::createPopUp(scene(), farm.getNextLevelInfo());
    co_await closing;
    // Whoever has gone on before it came hears of it the next time.
    co_return scene().isActive() && farm.performLevelUp();
}

} // namespace game
