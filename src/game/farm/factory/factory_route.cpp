#include "game/farm/factory/factory_route.h"

#include "engine/values/log.h"
#include "framework/signals/awaitable_callback.h"
#include "game/farm/factory/factory_manager.h"
#include "game/farm/factory/factory_pop_up.h"
#include "game/farm/growth/farm_level_required_route.h"
#include "game/farm/growth/farm_level_up_route.h"

#include <fmt/format.h>

namespace game {

void FactoryRoute::showFactoryPopUp(int factoryId, CallbackVoid callback) {
    start([=, this] { return show(factoryId); }, [callback](bool) { callback(); });
}

Task<bool> FactoryRoute::show(int factoryId) {
    FactoryManager& factories = FactoryManager::Instance();
    factories.calculateFinishedProducts();
    const FactoryInfo* factory = factories.getFactoryInfo(factoryId);
    std::optional<int> level = factory ? factories.getRequiredLevel(*factory) : std::nullopt;
    if (!level) {
        logError(fmt::format("No factory info for id={}", factoryId));
        co_return false;
    }
    AwaitableCallback<bool> reached;
    scene().route<FarmLevelRequiredRoute>().ensureLevelReached(*level, reached);
    if (!co_await reached) {
        co_return false;
    }
    Task<bool> closing = FactoryPopUp::createPopUp(scene(), *factory);
    co_await closing;

    Task<> celebrating = FarmLevelUpRoute::show(scene());
    co_await celebrating;
    co_return true;
}

} // namespace game
