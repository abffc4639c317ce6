#pragma once

#include "framework/signals/signals.h"
#include "framework/values/singleton.h"
#include "game/farm/barn/barn_manager.h"
#include "game/player/fwd.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace game {

// One place of an animal house.
struct AnimalHousePieceInfo {
    enum class State { Free, Producing, FinishedProducing, ForSale, Locked };

    State state = State::Locked;
    int purchasePrice = 0;              // in crystals, of what is for sale
    std::int64_t productionEndTime = 0; // of an animal that eats

    bool operator==(const AnimalHousePieceInfo&) const = default;
};

// Feeds animals, collects what they give, and buys more of them. How an animal is follows from when it
// was fed, so nothing has to run while the player is away.
class AnimalHouseManager : public Singleton<AnimalHouseManager> {
public:
    static constexpr const char* ID_COWSHED = "Cowshed";
    static constexpr const char* ID_CHICKENSHED = "Chickenhed";

    void init(); // at each login
    SignalVoid signalOnAnimalHouseUpdated;

    // Null for a house that the rules don't know, or whose feed or product they don't.
    const AnimalHouseInfo* getAnimalHouseInfo(int id) const;
    const BarnProduct& getAnimalHouseProduct(const AnimalHouseInfo& house) const;
    const BarnProduct& getAnimalHouseIngredientProduct(const AnimalHouseInfo& house) const;

    // Once the story has built it.
    bool isBuildingUnlocked(int buildingId) const;
    // The farm's level from which there is feed for it.
    int getRequiredLevel(const AnimalHouseInfo& house) const;
    bool isProductUnlocked(const BarnProduct& product) const;

    // Every animal that the player has, and then the one for sale.
    std::vector<AnimalHousePieceInfo> getAnimalStates(int animalHouseId) const;
    // The next one for sale; locked when he has them all.
    AnimalHousePieceInfo getExtensionPrice(const AnimalHouseInfo& house) const;
    // What one meal lacks.
    std::optional<BarnProductPurchase> getMissingIngredients(const AnimalHouseInfo& house) const;
    bool hasEnoughStorageInBarnForNewProduct() const;

    // Each answers whether it was done, and changes nothing otherwise.
    bool startProducing(int animalHouseId, int animalId);
    // An animal that still eats is finished for the crystals. Without any it needs room in the barn,
    // like one that has finished.
    bool collectProduct(const AnimalHouseInfo& house, int animalId, int speedUpCrystals);
    bool buyExtension(const AnimalHouseInfo& house);

private:
    void onPlayerUpdated(const Player&) { signalOnAnimalHouseUpdated.Invoke(); }
};

} // namespace game
