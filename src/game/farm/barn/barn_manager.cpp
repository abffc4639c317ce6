#include "game/farm/barn/barn_manager.h"

#include "game/analytics/analytics_manager.h"
#include "game/farm/barn/builder_barn_buy_product_action.h"
#include "game/farm/barn/builder_barn_increase_capacity_action.h"
#include "game/farm/barn/builder_barn_sell_product_action.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/rules_manager.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/shops/crystals_manager.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace game {

namespace {

const PlayerBarn& barn() { return Api::Instance().currentPlayer().builder.barn; }

int total(int quantity, int price) {
    return static_cast<int>(std::clamp<std::int64_t>(std::int64_t(quantity) * price, 0,
                                                     std::numeric_limits<int>::max()));
}

} // namespace

std::vector<BarnProductUnlockState>
BarnProductUnlockState::offered(const std::vector<const BarnProduct*>& products) {
    std::vector<BarnProductUnlockState> offered;
    bool isNextShown = false;
    for (const BarnProduct* product : products) {
        if (product->minLevel <= FarmLevelManager::Instance().farmLevel()) {
            offered.push_back({product, State::Available});
        } else if (!std::exchange(isNextShown, true)) {
            offered.push_back({product, State::Locked});
        }
    }
    return offered;
}

int BarnManager::getProductQuantity(int productId) const {
    return barn().getProductQuantity(productId);
}

int BarnManager::getBarnCapacity() const {
    const BarnCapacityInfo* info = rules().getBarnCapacityInfo(barn().level);
    return info ? info->storage : rules().config.initialBarnCapacity;
}

std::int64_t BarnManager::getBarnTotalProducts() const { return barn().getBarnTotalQuantity(); }
std::int64_t BarnManager::getBarnFreeSpace() const {
    return getBarnCapacity() - getBarnTotalProducts();
}
bool BarnManager::hasEnoughPlace(int amount) const { return getBarnFreeSpace() >= amount; }

std::vector<BarnProductQuantity> BarnManager::getProductsInBarn() const {
    std::vector<BarnProductQuantity> products;
    for (const BarnProduct& product : rules().barnProducts) {
        int quantity = getProductQuantity(product.id);
        if (quantity > 0 && rules().getProductInfo(product.id) == &product) {
            products.push_back({&product, quantity});
        }
    }
    std::ranges::stable_sort(products, std::ranges::greater(), &BarnProductQuantity::quantity);
    return products;
}

int BarnManager::getSellCrystalsReward(const BarnProduct& product, int sellingQuantity) const {
    return total(sellingQuantity, product.sellPrice);
}

bool BarnManager::sellProduct(const BarnProduct& product, int quantity) {
    if (quantity <= 0 || quantity > getProductQuantity(product.id)) {
        return false;
    }
    BuilderBarnSellProduct sale;
    sale.productId = product.id;
    sale.quantity = quantity;
    sale.crystals = getSellCrystalsReward(product, quantity);
    ApiPendingActions::Instance().addAction(std::move(sale));
    AnalyticsManager::Instance().logBuilderEvent(BuilderAnalyticsEvents::Barn_Sell, product.idName,
                                                 quantity);
    return true;
}

std::optional<BarnProductPurchase> BarnManager::getPurchaseInfo(int productId,
                                                                int requiredToBuy) const {
    const BarnProduct* product = rules().getProductInfo(productId);
    return product ? std::optional(BarnProductPurchase{productId, requiredToBuy,
                                                       total(requiredToBuy, product->buyPrice)})
                   : std::nullopt;
}

std::optional<BarnProductPurchase>
BarnManager::getMissingPurchaseInfo(int productId, int requiredTotalQuantity) const {
    int missing = requiredTotalQuantity - getProductQuantity(productId);
    return missing > 0 ? getPurchaseInfo(productId, missing) : std::nullopt;
}

bool BarnManager::buyBarnProduct(const BarnProductPurchase& productPurchase) {
    if (productPurchase.quantity <= 0 ||
        CrystalsManager::Instance().crystalsQuantity() < productPurchase.price) {
        return false;
    }
    BuilderBarnBuyProduct purchase;
    purchase.productId = productPurchase.productId;
    purchase.quantity = productPurchase.quantity;
    purchase.crystals = productPurchase.price;
    ApiPendingActions::Instance().addAction(std::move(purchase));
    if (const BarnProduct* product = rules().getProductInfo(productPurchase.productId)) {
        AnalyticsManager::Instance().logBuilderEvent(
            BuilderAnalyticsEvents::General_BuyMissingProduct, product->idName,
            productPurchase.quantity);
    }
    return true;
}

bool BarnManager::hasEnoughIngredients(const std::vector<ProductQuantity>& ingredients) const {
    return getMissingIngredients(ingredients).empty();
}

std::vector<ProductQuantity>
BarnManager::getMissingIngredients(const std::vector<ProductQuantity>& ingredients) const {
    std::vector<ProductQuantity> missing;
    for (const ProductQuantity& needed : ingredients) {
        if (int held = getProductQuantity(needed.productId); held < needed.quantity) {
            missing.emplace_back(needed.productId, needed.quantity - held);
        }
    }
    return missing;
}

std::vector<BarnProductPurchase>
BarnManager::getPurchasesFromMissingIngredients(const std::vector<ProductQuantity>& missing) const {
    std::vector<BarnProductPurchase> purchases;
    for (const ProductQuantity& product : missing) {
        if (auto purchase = getPurchaseInfo(product.productId, product.quantity)) {
            purchases.push_back(*purchase);
        }
    }
    return purchases;
}

const BarnCapacityInfo* BarnManager::getBarnUpgradeInfo() const {
    return rules().getBarnCapacityInfo(barn().level + 1);
}

std::optional<BarnProductPurchase>
BarnManager::getUpgradeCapacityRequiredPurchase(const BarnCapacityInfo& upgradeInfo) const {
    std::vector<ProductQuantity> missing = getMissingIngredients(upgradeInfo.tools);
    return missing.empty() ? std::nullopt
                           : getPurchaseInfo(missing.front().productId, missing.front().quantity);
}

bool BarnManager::upgradeBarn(const BarnCapacityInfo& upgradeInfo) {
    if (upgradeInfo.level != barn().level + 1 || !hasEnoughIngredients(upgradeInfo.tools)) {
        return false;
    }
    BuilderBarnIncreaseCapacity increase;
    increase.barnLevel = upgradeInfo.level;
    increase.tools = upgradeInfo.tools;
    ApiPendingActions::Instance().addAction(std::move(increase));
    AnalyticsManager::Instance().logBuilderEvent(BuilderAnalyticsEvents::Barn_IncreaseCapacity,
                                                 upgradeInfo.level);
    return true;
}

} // namespace game
