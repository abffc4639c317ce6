/*
 * Starts the farm's managers one after another and ties the fields to the signal that comes each
 * second. It also gathers what a farm level opens, asking the fields and the factories.
 */
#include "game/farm/builder_manager.h"

#include "framework/time/each_second.h"
#include "framework/time/time_utils.h"
#include "game/farm/animals/animal_house_manager.h"
#include "game/farm/factory/factory_manager.h"
#include "game/farm/fields/fields_manager.h"
#include "game/farm/orders/orders_manager.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace game {

void BuilderManager::init() {
    // Fields open with the farm's level.
    FarmLevelManager::Instance().init();
    FieldsManager::Instance().init();
    FactoryManager::Instance().init();
    AnimalHouseManager::Instance().init();
    OrdersManager::Instance().init();
    // exchange() gives back the old value, so only the first init() adds the listener. Otherwise a
    // second login would make the fields update twice a second.
    if (!std::exchange(isTicking_, true)) {
        EachSecond::Instance().signalEachSecond.AddListener(
            [] { FieldsManager::Instance().update(TimeUtilsMS::Now()); });
    }
}

std::vector<FarmLevelUnlockedItem> BuilderManager::getUnlockedOnLevel(int level) const {
    // What the fields open comes first in the list, and the factories' items are appended behind
    // it.
    std::vector<FarmLevelUnlockedItem> items = FieldsManager::Instance().getUnlockedOnLevel(level);
    std::ranges::move(FactoryManager::Instance().getUnlockedOnLevel(level),
                      std::back_inserter(items));
    return items;
}

} // namespace game
