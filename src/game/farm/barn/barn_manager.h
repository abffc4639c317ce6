#pragma once

#include "framework/values/singleton.h"
#include "game/farm/barn/product_quantity.h"
#include "game/farm/fwd.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace game {

struct BarnProductPurchase {
    int productId = 0;
    int quantity = 0;
    int price = 0; // of all of them, in crystals
};

struct BarnProductQuantity {
    const BarnProduct* product = nullptr;
    int quantity = 0;
};

// What a field or factory offers to make.
struct BarnProductUnlockState {
    enum class State { Available, Locked };

    const BarnProduct* product = nullptr;
    State state = State::Available;

    // Those that the farm's level allows, and the first of the others, to look forward to.
    static std::vector<BarnProductUnlockState>
    offered(const std::vector<const BarnProduct*>& products);
};

// What the player's barn holds and how much fits in, what is missing for something, and what selling
// and buying are worth. Whatever can't be done changes nothing and answers false.
class BarnManager : public Singleton<BarnManager> {
public:
    int getProductQuantity(int productId) const;
    int getBarnCapacity() const;
    std::int64_t getBarnTotalProducts() const;
    std::int64_t getBarnFreeSpace() const; // negative when buying has overfilled it
    bool hasEnoughPlace(int amount) const;
    // The largest quantity first, and equal ones in the order of the rules.
    std::vector<BarnProductQuantity> getProductsInBarn() const;

    int getSellCrystalsReward(const BarnProduct& product, int sellingQuantity) const;
    bool sellProduct(const BarnProduct& product, int quantity);

    // Nothing for a product that the rules don't know.
    std::optional<BarnProductPurchase> getPurchaseInfo(int productId, int requiredToBuy) const;
    // What must be bought to have so many; nothing when they are there.
    std::optional<BarnProductPurchase> getMissingPurchaseInfo(int productId,
                                                              int requiredTotalQuantity) const;
    bool buyBarnProduct(const BarnProductPurchase& productPurchase); // also into a full barn

    bool hasEnoughIngredients(const std::vector<ProductQuantity>& ingredients) const;
    std::vector<ProductQuantity>
    getMissingIngredients(const std::vector<ProductQuantity>& ingredients) const;
    std::vector<BarnProductPurchase>
    getPurchasesFromMissingIngredients(const std::vector<ProductQuantity>& missing) const;

    const BarnCapacityInfo* getBarnUpgradeInfo() const; // null when the barn can't grow any more
    // The first tool that is missing.
    std::optional<BarnProductPurchase>
    getUpgradeCapacityRequiredPurchase(const BarnCapacityInfo& upgradeInfo) const;
    bool upgradeBarn(const BarnCapacityInfo& upgradeInfo);
};

} // namespace game
