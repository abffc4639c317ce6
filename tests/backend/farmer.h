#pragma once

#include "engine/values/random.h"
#include "framework/time/time_utils.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/fields/fields_manager.h"
#include "game/farm/rules_manager.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/shops/crystals_manager.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdint>
#include <functional>
#include <map>
#include <ostream>
#include <set>
#include <string>
#include <vector>

namespace backend {

using namespace game;

// What a farmer owns, or by how much it changes.
struct Holdings {
    std::int64_t crystals = 0;
    std::int64_t experience = 0;
    std::map<int, std::int64_t> products = {};

    static Holdings now() {
        const Player& player = Api::Instance().currentPlayer();
        Holdings held{player.crystals, player.experience};
        for (const ProductQuantity& product : player.builder.barn.getAllProducts()) {
            held.products[product.productId] = product.quantity;
        }
        return held;
    }
    Holdings& operator+=(const Holdings& change) {
        crystals += change.crystals;
        experience += change.experience;
        for (const auto& [product, quantity] : change.products) {
            products[product] += quantity;
        }
        std::erase_if(products, [](const auto& entry) { return entry.second == 0; });
        return *this;
    }
    Holdings& take(const std::vector<ProductQuantity>& ingredients) {
        for (const ProductQuantity& ingredient : ingredients) {
            products[ingredient.productId] -= ingredient.quantity;
        }
        return *this;
    }
    bool operator==(const Holdings&) const = default;
    friend std::ostream& operator<<(std::ostream& out, const Holdings& held) {
        out << held.crystals << " crystals, " << held.experience << " experience";
        for (const auto& [product, quantity] : held.products) {
            out << ", " << quantity << " of " << product;
        }
        return out;
    }
};

// Somebody who lives from his farm, through the doors that its screens use. He reckons beside the game:
// after each deed he must own what he owned before, and what the deed is worth.
//
// He isn't clever. He makes what he has least of, sells when the barn gets full, and buys what he has
// saved for; a careless one also fills his barn, spends his last crystals and throws orders away.
class Farmer {
public:
    explicit Farmer(RandomSource& chance) : chance_(chance) {}

    bool isCareless = false;
    // So long he stays, and so much later he will be back.
    std::int64_t leavesAt = 0;
    std::int64_t returnsAt = 0;

    // One thing that can be done now. False when there is nothing but waiting.
    bool doSomething() {
        using Trade = bool (Farmer::*)();
        static constexpr Trade trades[] = {&Farmer::riseALevel, &Farmer::harvest,
                                           &Farmer::plant,      &Farmer::enlargeBarn,
                                           &Farmer::sell,       &Farmer::hurryAField};
        return std::ranges::any_of(trades, [this](Trade trade) { return (this->*trade)(); });
    }

    // What was new to him, and when.
    std::map<std::string, std::int64_t> news;
    std::int64_t earned = 0; // crystals
    std::int64_t spent = 0;
    std::int64_t seeds = 0; // of what was spent
    int deeds = 0;

    bool hasSomethingToSaveFor() const { return barn().getBarnUpgradeInfo() != nullptr; }

private:
    static const Rules& rules() { return RulesManager::Instance().rules(); }
    static BarnManager& barn() { return BarnManager::Instance(); }
    static int crystals() { return CrystalsManager::Instance().crystalsQuantity(); }
    bool mood(int percent) { return chance_.below(100) < percent; }
    void learn(const std::string& what) { news.emplace(what, TimeUtilsMS::Now()); }

    // The deed answers whether it was done; then it must be worth just that, and else nothing.
    bool make(const char* what, const Holdings& worth, const std::function<bool()>& deed) {
        Holdings expected = Holdings::now();
        bool isDone = deed();
        if (isDone) {
            expected += worth;
            (worth.crystals > 0 ? earned : spent) += std::abs(worth.crystals);
            ++deeds;
        }
        EXPECT_EQ(Holdings::now(), expected) << what;
        return isDone;
    }

    bool riseALevel() {
        FarmLevelManager& farm = FarmLevelManager::Instance();
        if (!farm.isTimeToLevelUp()) {
            return false;
        }
        Holdings worth;
        int experience = Api::Instance().currentPlayer().experience;
        for (const FarmLevelBenefit& benefit : rules().farmLevels) {
            if (benefit.level > farm.farmLevel() && benefit.experience <= experience) {
                worth.crystals += benefit.crystals;
                learn("level " + std::to_string(benefit.level));
            }
        }
        return make("a new level", worth, [&] { return farm.performLevelUp(); });
    }

    std::vector<FieldState*> fields(FieldGrowingPhase phase) {
        std::vector<FieldState*> found;
        for (int id = 0; id < rules().config.totalFields; ++id) {
            FieldState* state = FieldsManager::Instance().getFieldState(id).get();
            if (state->isUnlocked && state->growingPhase == phase) {
                found.push_back(state);
            }
        }
        return found;
    }

    bool harvest() {
        std::vector<FieldState*> ripe = fields(FieldGrowingPhase::Finished);
        if (ripe.empty() || !barn().hasEnoughPlace(1)) {
            return false;
        }
        const BarnProduct& crop = *rules().getProductInfo(ripe.front()->product);
        learn(crop.idName);
        return make("a harvest", {.experience = crop.experience, .products = {{crop.id, 1}}}, [&] {
            return FieldsManager::Instance().collectFromField(ripe.front()->fieldId) == &crop;
        });
    }

    // What is worth most, of that what he has least of.
    static double worthOf(const BarnProduct& product) {
        return (product.sellPrice - product.productionPrice + product.experience / 2.0 + 1) /
               (10.0 + barn().getProductQuantity(product.id));
    }
    template <class Condition>
    static const BarnProduct* choose(const std::vector<BarnProductUnlockState>& offers,
                                     const Condition& isPossible) {
        const BarnProduct* best = nullptr;
        for (const BarnProductUnlockState& offer : offers) {
            if (offer.state == BarnProductUnlockState::State::Available &&
                isPossible(*offer.product) && (!best || worthOf(*offer.product) > worthOf(*best))) {
                best = offer.product;
            }
        }
        return best;
    }
    bool canHurry(int price) {
        return mood(isCareless ? 10 : 1) && price <= (isCareless ? crystals() : crystals() / 10);
    }

    // What will be ripe before he goes, or else when he comes back.
    bool plant() {
        std::vector<FieldState*> empty = fields(FieldGrowingPhase::None);
        if (empty.empty()) {
            return false;
        }
        const BarnProduct* best = nullptr;
        for (std::int64_t end : {leavesAt, returnsAt}) {
            if (!best) {
                best = choose(FieldsManager::Instance().getAvaliableToGrowProducts(),
                              [end](const BarnProduct& crop) {
                                  return crop.productionPrice <= crystals() &&
                                         TimeUtilsMS::Now() + crop.productionTime <= end;
                              });
            }
        }
        seeds += best ? best->productionPrice : 0;
        return best && make("seeds", {.crystals = -best->productionPrice}, [&] {
                   return FieldsManager::Instance().startGrowing(empty.front()->fieldId, *best) ==
                          FieldStartGrowResult::Success;
               });
    }

    bool hurryAField() {
        std::vector<FieldState*> growing = fields(FieldGrowingPhase::Medium);
        if (growing.empty()) {
            return false;
        }
        FieldState& field = *growing.front();
        const BarnProduct& crop = *rules().getProductInfo(field.product);
        std::int64_t rest = FieldsManager::getFinishGrowingTime(crop, field) - TimeUtilsMS::Now();
        int price = CrystalsManager::getCrystalsQuantityByTime(rest).value();
        return rest > 0 && canHurry(price) &&
               make("a hurried field",
                    {.crystals = -price, .experience = crop.experience, .products = {{crop.id, 1}}},
                    [&] { return FieldsManager::Instance().speedUpField(field.fieldId, price); });
    }

    bool enlargeBarn() {
        const BarnCapacityInfo* next = barn().getBarnUpgradeInfo();
        if (!next) {
            return false;
        }
        if (auto tool = barn().getUpgradeCapacityRequiredPurchase(*next)) {
            return barn().getBarnFreeSpace() < 5 && tool->price <= crystals() / 2 &&
                   make("a tool",
                        {.crystals = -tool->price, .products = {{tool->productId, tool->quantity}}},
                        [&] { return barn().buyBarnProduct(*tool); });
        }
        learn("barn " + std::to_string(next->level));
        return make("a larger barn", Holdings().take(next->tools),
                    [&] { return barn().upgradeBarn(*next); });
    }

    bool sell() {
        std::vector<BarnProductQuantity> held = barn().getProductsInBarn();
        if (held.empty() || barn().getBarnFreeSpace() >= (isCareless ? 1 : 6)) {
            return false;
        }
        const auto& [product, quantity] = held.front();
        int sold = (quantity + 1) / 2;
        return make("a sale",
                    {.crystals = sold * product->sellPrice, .products = {{product->id, -sold}}},
                    [&] { return barn().sellProduct(*product, sold); });
    }

    RandomSource& chance_;
};

} // namespace backend
