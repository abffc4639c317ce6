#pragma once

#include "framework/signals/signals.h"
#include "framework/values/singleton.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/factory/factory_extension_type.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/production.h"

#include <optional>
#include <vector>

namespace game {

// What a factory makes at this moment.
struct FactoryActiveProductState {
    const BarnProduct* product = nullptr;
    bool isProducing = false; // also when it is finished, until a shelf takes it
    bool isFinished = false;
    std::int64_t productionEndTime = 0;
    int speedUpPrice = 0; // in crystals; 0 for what is finished

    Production production() const;
};

// One box or one shelf.
struct FactoryPieceInfo {
    bool isAvailable = false;
    bool isForSale = false; // only ever the next one
    int purchasePrice = 0;
    const BarnProduct* productInside = nullptr;
};

// What the mill does, and any other factory that "rules" may name.
//
// A product waits in a box, is made, lies on a shelf, and is brought to the barn. Its ingredients are
// paid as soon as it is in the box. Nothing moves by itself: who shows a factory moves its products
// along, and `calculateFinishedProducts` catches up with the time in which nobody did. Whatever is
// refused changes nothing, and a factory that the rules don't know refuses everything.
class FactoryManager : public Singleton<FactoryManager> {
public:
    void init(); // after each login

    SignalVoid signalOnFactoryUpdated; // with each change of the player's record

    const FactoryInfo* getFactoryInfo(int id) const; // null for an unknown one
    // The farm's level from which it is open; nothing for one that makes no product.
    std::optional<int> getRequiredLevel(const FactoryInfo& factory) const;
    // Those that the farm's level allows, and the first that it doesn't yet.
    std::vector<BarnProductUnlockState> getAvailableFactoryProducts(int factoryId) const;
    std::vector<FarmLevelUnlockedItem> getUnlockedOnLevel(int level) const;

    std::optional<int> getFreeBoxId(int factoryId) const;
    std::optional<int> getFreeShelfId(int factoryId) const;
    FactoryActiveProductState getActiveProductState(int factoryId) const;
    // As many as asked for, also when the factory has more or less.
    std::vector<FactoryPieceInfo> getFactoryBoxes(int factoryId, int maxItems) const;
    std::vector<FactoryPieceInfo> getFactoryShelves(int factoryId, int maxItems) const;
    FactoryPieceInfo getShelfContent(int factoryId, int shelfId) const;
    // The next box or shelf that can be bought.
    FactoryPieceInfo getExtensionPrice(int factoryId, FactoryExtensionType type) const;

    bool hasActiveProduct(int factoryId) const;
    bool hasAtLeastOneProductInQueue(int factoryId) const;
    bool canShiftBoxesToActiveProduct(int factoryId) const;
    bool hasEnoughStorageInBarnForNewProduct(const BarnProduct& product) const;

    bool addProductToBox(int factoryId, const BarnProduct& product);
    bool moveBoxFromQueueToActive(int factoryId);
    // Crystals finish what is still being made. Whatever is finished by now costs nothing.
    bool moveToShelf(int factoryId, int shelfId, int crystals);
    bool moveToBarnFromShelf(int factoryId, int shelfId);
    bool buyExtension(int factoryId, FactoryExtensionType type);

    // Lets all factories do what they would have done since somebody last looked.
    void calculateFinishedProducts();

private:
    void onPlayerUpdated(const Player& player);
};

} // namespace game
