#include "game/farm/orders/orders_generator.h"

#include "framework/values/random.h"
#include "game/farm/animals/animal_house_manager.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/orders/orders_manager.h"
#include "game/farm/rules_manager.h"
#include "game/farm/story/opening_tasks.h"
#include "game/farm/story/task_manager.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <utility>

namespace game {

namespace {

using Products = std::vector<const BarnProduct*>;

constexpr int highestQuantity = 5; // of each product, but for orders that make the barn grow

int farmLevel() { return FarmLevelManager::Instance().farmLevel(); }
const OrdersLevelRule* getOrdersRule() { return rules().getOrderLevelRule(farmLevel()); }
int held(const BarnProduct& product) {
    return BarnManager::Instance().getProductQuantity(product.id);
}

// A share of what the products are worth, which the customer pays on top.
float getProfit(const OrdersLevelRule::IntPair& percent) {
    return static_cast<float>(percent.getRandomInRange()) / 100;
}

// Halves go to the even number.
int withProfit(int worth, int quantity, float profit) {
    return static_cast<int>(std::nearbyint((profit + 1) * static_cast<float>(quantity * worth)));
}

int getProductsPrice(const Products& products, int eachQuantity, float profit) {
    int price = 0;
    for (const BarnProduct* product : products) {
        price += withProfit(product->sellPrice, eachQuantity, profit);
    }
    return price;
}

bool isPriceMatchesRule(int price, const OrdersLevelRule& rule) {
    return rule.crystalsPerOrder.min <= price && price <= rule.crystalsPerOrder.max;
}

OneOrder createAndFillOrder(Products products, int eachQuantity, float profit) {
    URandom::shuffleArray(products);
    OneOrder order;
    order.crystals = getProductsPrice(products, eachQuantity, profit);
    for (const BarnProduct* product : products) {
        order.products.emplace_back(product->id, eachQuantity);
        order.experience += withProfit(product->experience, eachQuantity, profit);
    }
    return order;
}

bool canBeMade(const BarnProduct& product, const std::set<int>& made) {
    auto isMade = [&](int id) { return made.contains(id); };
    switch (product.type) {
    case BarnProductType::Crop:
        return true;
    case BarnProductType::FactoryProduct:
        return TaskManager::Instance().isTaskDone(OpeningTask::Mill) &&
               std::ranges::all_of(product.ingredients, isMade, &ProductQuantity::productId);
    case BarnProductType::AnimalHouseProduct:
        return std::ranges::any_of(rules().animalHouses, [&](const AnimalHouseInfo& house) {
            return house.productId == product.id && isMade(house.ingredientId) &&
                   AnimalHouseManager::Instance().isBuildingUnlocked(house.id);
        });
    default:
        return false;
    }
}

// What the farm can make by now, together with all that goes into it.
std::set<int> findProductsOfTheFarm() {
    std::set<int> made;
    std::size_t before;
    do {
        before = made.size();
        for (const BarnProduct& product : rules().barnProducts) {
            if (product.minLevel <= farmLevel() && canBeMade(product, made)) {
                made.insert(product.id);
            }
        }
    } while (made.size() > before);
    return made;
}

Products getAvailableProductsForOrders() {
    std::set<int> made = findProductsOfTheFarm();
    Products available;
    for (const BarnProduct& product : rules().barnProducts) {
        if (made.contains(product.id) &&
            std::ranges::find(rules().ordersProducts, product.id) != rules().ordersProducts.end()) {
            available.push_back(&product);
        }
    }
    return available;
}

// Several products, as many of each. The first one is something that the barn has run out of.
std::optional<OneOrder> generateNewNormalOrder(const OrdersLevelRule& rule,
                                               const Products& available, const Products& missing) {
    constexpr float chanceOfAnother = 0.8f;
    float profit = getProfit(rule.normalProfit);
    int highestPrice = rule.crystalsPerOrder.max;
    Products chosen;
    if (!missing.empty()) {
        chosen.push_back(URandom::getArrayRandomElement(missing));
    }
    for (auto tries = rule.maxItems - std::ssize(chosen); !available.empty() && tries > 0;
         --tries) {
        const BarnProduct* product = URandom::getArrayRandomElement(available);
        if (std::ranges::find(chosen, product) != chosen.end() ||
            (!chosen.empty() && globalRandom().value() > chanceOfAnother)) {
            continue;
        }
        chosen.push_back(product);
        if (getProductsPrice(chosen, 1, profit) > highestPrice) {
            chosen.pop_back();
        }
    }
    int quantity = 1;
    while (quantity < highestQuantity &&
           getProductsPrice(chosen, quantity + 1, profit) <= highestPrice) {
        ++quantity;
    }
    if (chosen.empty() || getProductsPrice(chosen, quantity, profit) < rule.crystalsPerOrder.min) {
        return std::nullopt;
    }
    return createAndFillOrder(std::move(chosen), quantity, profit);
}

// More of one product than the barn has room for, or half of that of two.
std::optional<OneOrder> generateIncreaseBarnOrder(const OrdersLevelRule& rule,
                                                  const Products& available) {
    constexpr int fewestPieces = 10;
    constexpr std::size_t mostCandidates = 4;
    auto need = static_cast<int>(
        std::max<std::int64_t>(BarnManager::Instance().getBarnFreeSpace() + 2, fewestPieces));
    if (need > rule.maxExtendBarnCount) {
        return std::nullopt;
    }
    float profit = getProfit(rule.extendBarnProfit);
    Products candidates;
    for (std::size_t i = 0; i < std::min(available.size(), mostCandidates); ++i) {
        int total = held(*available[i]) + need;
        if (total <= rule.maxExtendBarnCount &&
            isPriceMatchesRule(getProductsPrice({available[i]}, total, profit), rule)) {
            candidates.push_back(available[i]);
        }
    }
    if (candidates.empty()) {
        return std::nullopt;
    }
    URandom::shuffleArray(candidates);
    const BarnProduct* first = candidates.front();
    int total = held(*first) + need;
    int half = (total + 1) / 2;
    for (std::size_t i = 1; i < candidates.size(); ++i) {
        Products pair{first, candidates[i]};
        bool isEnough = 2 * half - held(*first) - held(*candidates[i]) >= need;
        if (isEnough && isPriceMatchesRule(getProductsPrice(pair, half, profit), rule)) {
            if (globalRandom().value() < 0.5f) {
                return createAndFillOrder(std::move(pair), half, profit);
            }
            break;
        }
    }
    return createAndFillOrder({first}, total, profit);
}

std::optional<OneOrder> generateNewOrder(const OrdersLevelRule& rule, const Products& available,
                                         const Products& missing) {
    if (rule.extendBarnProbability > 0 && globalRandom().value() < rule.extendBarnProbability) {
        if (std::optional<OneOrder> order = generateIncreaseBarnOrder(rule, available)) {
            return order;
        }
    }
    return generateNewNormalOrder(rule, available, missing);
}

} // namespace

std::vector<OneOrder> OrdersGenerator::generateNewOrders(const PlayerBuilder& farm) {
    std::vector<int> freeSlots;
    std::set<int> usedHeroes;
    for (int slot = 0; slot < OrdersManager::MAX_ORDERS; ++slot) {
        if (const PlayerOrder* order = farm.getOrder(slot)) {
            usedHeroes.insert(order->heroId);
        } else {
            freeSlots.push_back(slot);
        }
    }
    std::vector<int> freeHeroes;
    for (int hero = 0; hero < OrdersManager::MAX_HEROES; ++hero) {
        if (!usedHeroes.contains(hero)) {
            freeHeroes.push_back(hero);
        }
    }
    const OrdersLevelRule* rule = getOrdersRule();
    int taken = OrdersManager::MAX_ORDERS - static_cast<int>(freeSlots.size());
    int wanted = rule ? std::min(rule->maxOrders, OrdersManager::MAX_ORDERS) - taken : 0;
    URandom::shuffleArray(freeHeroes);
    URandom::shuffleArray(freeSlots);

    std::vector<OneOrder> orders;
    Products available = getAvailableProductsForOrders();
    Products missing = available;
    std::erase_if(missing, [](const BarnProduct* product) { return held(*product) > 0; });
    for (std::size_t i = 0; std::cmp_less(i, wanted); ++i) {
        if (std::optional<OneOrder> order = generateNewOrder(*rule, available, missing)) {
            order->orderId = freeSlots[i];
            order->heroId = freeHeroes[i];
            orders.push_back(std::move(*order));
        }
    }
    return orders;
}

std::vector<OneOrder> OrdersGenerator::generateTutorialOrders(const PlayerBuilder& farm) {
    constexpr int place = 2;
    constexpr int customer = 2;
    constexpr int quantity = 2;
    constexpr float profit = 5;
    auto crop = std::ranges::find(rules().barnProducts, BarnProductType::Crop, &BarnProduct::type);
    if (farm.getOrder(place) || crop == rules().barnProducts.end()) {
        return {};
    }
    OneOrder order = createAndFillOrder({&*crop}, quantity, profit);
    order.orderId = place;
    order.heroId = customer;
    return {std::move(order)};
}

PlayerOrderReward OrdersGenerator::createRewardForOrder(const OneOrder& order) {
    const OrdersLevelRule* rule = getOrdersRule();
    bool bringsTool = rule && globalRandom().value() <= rule->materialsProbability &&
                      !rules().ordersRewards.empty();
    return {.crystals = order.crystals,
            .experience = order.experience,
            .productId = bringsTool ? URandom::getArrayRandomElement(rules().ordersRewards) : 0};
}

} // namespace game
