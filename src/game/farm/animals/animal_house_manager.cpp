/*
 * Works out how each animal is doing from the player's stored data, the rules of the house and the
 * clock, and keeps no copy of its own. The actions for feeding, collecting and buying follow one
 * path: they check the current state and the means, fill in an action, queue it in
 * ApiPendingActions and log it. A false result means that nothing was queued. Changes of the
 * player reach the windows through signalOnAnimalHouseUpdated.
 */
#include "game/farm/animals/animal_house_manager.h"

#include "framework/time/time_utils.h"
#include "game/analytics/analytics_manager.h"
#include "game/farm/animals/builder_animal_house_buy_extension_action.h"
#include "game/farm/animals/builder_animal_house_collect_action.h"
#include "game/farm/animals/builder_animal_house_start_producing_action.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/rules_manager.h"
#include "game/farm/story/opening_tasks.h"
#include "game/farm/story/task_manager.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/shops/crystals_manager.h"

#include <utility>

namespace game {

namespace {

using State = AnimalHousePieceInfo::State;

// Takes the cases in order: unknown house or animal, not owned yet, not fed, eating, finished. The
// default result is Locked, which stands for a place that the player can neither use nor buy.
AnimalHousePieceInfo animalState(const AnimalHouseInfo& house, int animalId) {
    const PlayerBuilder& farm = Api::Instance().currentPlayer().builder;
    const PlayerAnimalHouse* stored = farm.getAnimalHouse(house.id);
    if (!stored || animalId < 0 || animalId >= house.animals.total()) {
        return {};
    }
    if (animalId >= house.animals.available(stored->animalUpgrades)) {
        // A place that isn't owned is for sale only if the rules name a price for it at the
        // present number of upgrades.
        std::optional<int> price = house.animals.price(animalId, stored->animalUpgrades);
        return price ? AnimalHousePieceInfo{.state = State::ForSale, .purchasePrice = *price}
                     : AnimalHousePieceInfo();
    }
    std::int64_t fed = stored->getAnimalTime(animalId);
    // A feeding time of zero means that the animal has no meal.
    if (fed == 0) {
        return {.state = State::Free};
    }
    // Feeding time, duration and clock share one unit. An animal fed at 1000000 with a
    // productionTime of 60000 ends at 1060000, and counts as finished from that very moment, since
    // the comparison is strict.
    std::int64_t end = fed + house.productionTime;
    return end > TimeUtilsMS::Now()
               ? AnimalHousePieceInfo{.state = State::Producing, .productionEndTime = end}
               : AnimalHousePieceInfo{.state = State::FinishedProducing};
}

} // namespace

void AnimalHouseManager::init() {
    auto changed = bind(std::ref(*this), &AnimalHouseManager::onPlayerUpdated);
    // Removing before adding leaves a single listener however many logins there are. Otherwise
    // each login would add one more call per update.
    Api::Instance().signalPlayerUpdated.RemoveListener(changed);
    Api::Instance().signalPlayerUpdated.AddListener(changed);
    signalOnAnimalHouseUpdated.Invoke();
}

const AnimalHouseInfo* AnimalHouseManager::getAnimalHouseInfo(int id) const {
    const AnimalHouseInfo* house = rules().getAnimalHouseInfo(id);
    // Houses with an unknown product or feed are dropped here, because the two getters below
    // dereference the rules' answer without a check. Pass them only houses that came from this
    // method.
    return house && rules().getProductInfo(house->productId) &&
                   rules().getProductInfo(house->ingredientId)
               ? house
               : nullptr;
}

const BarnProduct& AnimalHouseManager::getAnimalHouseProduct(const AnimalHouseInfo& house) const {
    return *rules().getProductInfo(house.productId);
}

const BarnProduct&
AnimalHouseManager::getAnimalHouseIngredientProduct(const AnimalHouseInfo& house) const {
    return *rules().getProductInfo(house.ingredientId);
}

bool AnimalHouseManager::isBuildingUnlocked(int buildingId) const {
    // Asks the rules directly, so the story's condition holds even for a house whose products
    // aren't known. Buildings other than the two named ones, including ids without a house, depend
    // on the farm level alone.
    const AnimalHouseInfo* house = rules().getAnimalHouseInfo(buildingId);
    if (house && house->idName == ID_COWSHED) {
        return TaskManager::Instance().isTaskDone(OpeningTask::Cowshed);
    }
    if (house && house->idName == ID_CHICKENSHED) {
        return TaskManager::Instance().isTaskDone(OpeningTask::HenHouse);
    }
    return FarmLevelManager::Instance().isBuilderUnlocked();
}

int AnimalHouseManager::getRequiredLevel(const AnimalHouseInfo& house) const {
    return getAnimalHouseIngredientProduct(house).minLevel;
}

bool AnimalHouseManager::isProductUnlocked(const BarnProduct& product) const {
    return FarmLevelManager::Instance().farmLevel() >= product.minLevel;
}

std::vector<AnimalHousePieceInfo> AnimalHouseManager::getAnimalStates(int animalHouseId) const {
    std::vector<AnimalHousePieceInfo> states;
    if (const AnimalHouseInfo* house = getAnimalHouseInfo(animalHouseId)) {
        for (int animal = 0; animal < house->animals.total(); ++animal) {
            AnimalHousePieceInfo state = animalState(*house, animal);
            // Stopping at the first locked place keeps the index in the list equal to the animal's
            // id. With four places, two owned and the third for sale, the list has three entries
            // if the fourth has no price.
            if (state.state == State::Locked) {
                break;
            }
            states.push_back(state);
        }
    }
    return states;
}

AnimalHousePieceInfo AnimalHouseManager::getExtensionPrice(const AnimalHouseInfo& house) const {
    std::vector<AnimalHousePieceInfo> states = getAnimalStates(house.id);
    // The place for sale can only be the last entry, as the list above puts it after the owned
    // ones. Otherwise the result is Locked with a price of 0.
    return !states.empty() && states.back().state == State::ForSale ? states.back()
                                                                    : AnimalHousePieceInfo();
}

std::optional<BarnProductPurchase>
AnimalHouseManager::getMissingIngredients(const AnimalHouseInfo& house) const {
    // One meal takes one unit of feed. An empty answer means that nothing is missing, which is why
    // startProducing treats a filled one as a refusal.
    return BarnManager::Instance().getMissingPurchaseInfo(house.ingredientId, 1);
}

bool AnimalHouseManager::hasEnoughStorageInBarnForNewProduct() const {
    return BarnManager::Instance().hasEnoughPlace(1);
}

bool AnimalHouseManager::startProducing(int animalHouseId, int animalId) {
    const AnimalHouseInfo* house = getAnimalHouseInfo(animalHouseId);
    // The null test must stay first, since the later tests dereference the house.
    if (!house || animalState(*house, animalId).state != State::Free ||
        getMissingIngredients(*house)) {
        return false;
    }
    BuilderAnimalHouseStartProducing meal;
    meal.animalHouseId = house->id;
    meal.ingredientId = house->ingredientId;
    meal.animalId = animalId;
    ApiPendingActions::Instance().addAction(std::move(meal));
    AnalyticsManager::Instance().logBuilderEvent(BuilderAnalyticsEvents::AnimalHouse_StartProducing,
                                                 house->idName, 0);
    return true;
}

bool AnimalHouseManager::collectProduct(const AnimalHouseInfo& house, int animalId,
                                        int speedUpCrystals) {
    State state = animalState(house, animalId).state;
    if (state != State::Producing && state != State::FinishedProducing) {
        return false;
    }
    // Crystals count only while the animal still eats. If it finished while the player was
    // deciding, an offer of 5 becomes 0 and he pays nothing.
    int crystals = state == State::Producing ? speedUpCrystals : 0;
    // Just one of the two means is checked: a paid collection needs enough crystals and no room in
    // the barn, a free one needs room and no crystals.
    if (crystals > 0 ? CrystalsManager::Instance().crystalsQuantity() < crystals
                     : !hasEnoughStorageInBarnForNewProduct()) {
        return false;
    }
    BuilderAnimalHouseCollect collect;
    collect.animalHouseId = house.id;
    collect.productId = house.productId;
    collect.animalId = animalId;
    collect.crystals = crystals;
    // The experience is taken from the rules at this moment and travels with the action.
    collect.experience = getAnimalHouseProduct(house).experience;
    ApiPendingActions::Instance().addAction(std::move(collect));
    AnalyticsManager::Instance().logBuilderEvent(crystals > 0
                                                     ? BuilderAnalyticsEvents::AnimalHouse_SpeedUp
                                                     : BuilderAnalyticsEvents::AnimalHouse_Collect,
                                                 house.idName, crystals);
    return true;
}

bool AnimalHouseManager::buyExtension(const AnimalHouseInfo& house) {
    // The price is looked up again rather than taken from the caller, so the action carries the
    // current one. A balance equal to the price is enough.
    AnimalHousePieceInfo next = getExtensionPrice(house);
    if (next.state != State::ForSale ||
        CrystalsManager::Instance().crystalsQuantity() < next.purchasePrice) {
        return false;
    }
    BuilderAnimalHouseBuyExtension purchase;
    purchase.animalHouseId = house.id;
    purchase.crystals = next.purchasePrice;
    ApiPendingActions::Instance().addAction(std::move(purchase));
    AnalyticsManager::Instance().logBuilderEvent(BuilderAnalyticsEvents::AnimalHouse_Extend,
                                                 house.idName, 0);
    return true;
}

} // namespace game
