#include "game/farm/animals/animal_house_route.h"

#include "engine/values/log.h"
#include "framework/signals/awaitable_callback.h"
#include "game/farm/animals/animal_house_manager.h"
#include "game/farm/animals/animal_house_pop_up.h"
#include "game/farm/growth/farm_level_required_route.h"
#include "game/farm/growth/farm_level_up_route.h"

#include <fmt/format.h>

namespace game {

void AnimalHouseRoute::showAnimalHousePopUp(int animalHouseId, CallbackVoid callback) {
    start([=, this] { return show(animalHouseId); },
          [callback](bool) {
              if (callback) {
                  callback();
              }
          });
}

Task<bool> AnimalHouseRoute::show(int animalHouseId) {
    const AnimalHouseManager& houses = AnimalHouseManager::Instance();
    const AnimalHouseInfo* house = houses.getAnimalHouseInfo(animalHouseId);
    if (!house) {
        logError(fmt::format("No animal house info for id={}", animalHouseId));
        co_return false;
    }
    AwaitableCallback<bool> reached;
    scene().route<FarmLevelRequiredRoute>().ensureLevelReached(houses.getRequiredLevel(*house),
                                                               reached);
    if (!co_await reached) {
        co_return false;
    }
    Task<bool> closing = AnimalHousePopUp::createPopUp(scene(), house);
    co_await closing;

    Task<> celebrating = FarmLevelUpRoute::show(scene());
    co_await celebrating;
    co_return true;
}

} // namespace game
