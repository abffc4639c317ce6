/*
 * Plays the farm by calling the game's managers directly, and checks each deed against a reckoning
 * of its own. The caller sets when the farmer leaves and returns, then asks for one deed at a time
 * until none can be done. Each trade looks at the game as it stands, works out what its deed
 * should change, and hands both to one method that compares the player's holdings before and
 * after. Choices of what to sow or cook weigh prices against stock and current needs. Rare
 * decisions, such as hurrying or refusing an order, draw on a shared random source.
 */
#pragma once

#include "engine/values/random.h"
#include "framework/time/time_utils.h"
#include "game/farm/animals/animal_house_manager.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/factory/factory_manager.h"
#include "game/farm/fields/fields_manager.h"
#include "game/farm/orders/orders_manager.h"
#include "game/farm/rules_manager.h"
#include "game/farm/story/opening_tasks.h"
#include "game/farm/story/task_manager.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/shops/crystals_manager.h"

#include <fmt/format.h>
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
    // The order of these fields matters: now() fills the first two by position, and the trades use
    // designated initializers, which must follow it. A constructor declared here would end both,
    // as the struct would no longer be an aggregate.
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
    // Adds a change, whose numbers may be negative. A product missing on the left starts from 0,
    // so a first harvest simply appears.
    Holdings& operator+=(const Holdings& change) {
        crystals += change.crystals;
        experience += change.experience;
        for (const auto& [product, quantity] : change.products) {
            products[product] += quantity;
        }
        // Maps are equal only if they have the same keys. With 3 wheat held and a change of -3, an
        // entry of 0 would stay behind and differ from a barn that no longer lists wheat.
        std::erase_if(products, [](const auto& entry) { return entry.second == 0; });
        return *this;
    }
    // Turns a recipe into a change: on fresh Holdings, 2 of product 5 become -2, and an ingredient
    // listed twice adds up. Entries are not cleared of zeros here; that happens when the change is
    // added to what is held.
    Holdings& take(const std::vector<ProductQuantity>& ingredients) {
        for (const ProductQuantity& ingredient : ingredients) {
            products[ingredient.productId] -= ingredient.quantity;
        }
        return *this;
    }
    bool operator==(const Holdings&) const = default;
    // Lets gtest print both sides in words when make() finds a difference.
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
    // Only a reference is kept, so the random source must outlive the farmer.
    explicit Farmer(RandomSource& chance) : chance_(chance) {}

    bool isCareless = false;
    // So long he stays, and so much later he will be back.
    std::int64_t leavesAt = 0;
    // Both are moments on the clock of TimeUtilsMS::Now(), not durations. plant() sows only what
    // is ripe by one of them, so they must be set anew for each visit; once both are past, no crop
    // that needs time is chosen.
    std::int64_t returnsAt = 0;

    // One thing that can be done now. False when there is nothing but waiting.
    bool doSomething() {
        using Trade = bool (Farmer::*)();
        // The order is the priority, and each call starts again at the top. Shelves are emptied
        // before the mill looks for a free one, ripe fields are cleared before empty ones are
        // sown, and the barn is enlarged before anything is sold from it.
        static constexpr Trade trades[] = {
            &Farmer::riseALevel,     &Farmer::emptyAShelf,    &Farmer::harvest,
            &Farmer::plant,          &Farmer::tendAnimals,    &Farmer::keepTheMillGoing,
            &Farmer::fillABox,       &Farmer::serveCustomers, &Farmer::enlargeBarn,
            &Farmer::enlargeTheMill, &Farmer::sell,           &Farmer::hurryAField};
        // Stops at the first trade that answers true, so at most one deed is done in a call. A
        // deed that the game refuses answers false, and the next trade gets its turn.
        return std::ranges::any_of(trades, [this](Trade trade) { return (this->*trade)(); });
    }

    // What was new to him, and when.
    std::map<std::string, std::int64_t> news;
    std::int64_t earned = 0; // crystals
    std::int64_t spent = 0;
    std::int64_t seeds = 0; // of what was spent
    // Counts only deeds that the game carried out, not those it refused.
    int deeds = 0;

    // Whether there is still something that crystals make larger.
    bool hasSomethingToSaveFor() const {
        return barn().getBarnUpgradeInfo() ||
               std::ranges::any_of(rules().animalHouses, [](const AnimalHouseInfo& house) {
                   return AnimalHouseManager::Instance().getExtensionPrice(house).state ==
                          AnimalHousePieceInfo::State::ForSale;
               });
    }

private:
    static const Rules& rules() { return RulesManager::Instance().rules(); }
    static BarnManager& barn() { return BarnManager::Instance(); }
    static int crystals() { return CrystalsManager::Instance().crystalsQuantity(); }
    // Takes a new draw each time it is called. Moving a call to the other side of an && therefore
    // changes how many draws are made, and with them all later decisions.
    bool mood(int percent) { return chance_.below(100) < percent; }
    // emplace leaves an existing entry alone, so the time stays that of the first occurrence
    // however often the same thing is learnt.
    void learn(const std::string& what) { news.emplace(what, TimeUtilsMS::Now()); }

    // The deed answers whether it was done; then it must be worth just that, and else nothing.
    bool make(const char* what, const Holdings& worth, const std::function<bool()>& deed) {
        // Must be read before the deed runs. A refused deed leaves this value unchanged, so the
        // comparison below also catches a refusal that still took or gave something.
        Holdings expected = Holdings::now();
        bool isDone = deed();
        if (isDone) {
            // A sale of 4 at 5 crystals adds 20 to earned; seeds with a worth of -3 add 3 to
            // spent. A deed without crystals adds 0 to spent.
            expected += worth;
            (worth.crystals > 0 ? earned : spent) += std::abs(worth.crystals);
            ++deeds;
        }
        // EXPECT rather than ASSERT: a difference is recorded and the farmer goes on. The next
        // deed starts from fresh holdings, so one wrong sum isn't reported again and again.
        EXPECT_EQ(Holdings::now(), expected) << what;
        return isDone;
    }

    // One deed may climb several levels. At level 3 with experience enough for 4 and 5, the
    // crystals of both are added up, and performLevelUp() must pay them together. Experience isn't
    // in the worth, so it must stay as it was.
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

    // Collects the unlocked fields in one phase, by rising id, so front() is the one with the
    // lowest id. The pointers own nothing; the states belong to the manager.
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

    // Brings in one field a call, and one piece of its crop, so room for one is enough. The crop
    // is looked up before the deed, and the deed counts as done only if the game answers with that
    // same object from the rules.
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

    // How much of everything he needs for orders, recipes and meals.
    static std::map<int, int> needs() {
        // Sums over all sources: an order for 3 wheat, an open mill's recipe with 2 and an animal
        // house that eats wheat give 3 + 2 + 4 = 9. Orders count whatever their state, and recipes
        // of a mill that isn't open count nothing.
        std::map<int, int> needed;
        auto need = [&](const std::vector<ProductQuantity>& products) {
            for (const ProductQuantity& product : products) {
                needed[product.productId] += product.quantity;
            }
        };
        for (const OneOrder& order : OrdersManager::Instance().getOrdersList()) {
            need(order.products);
        }
        for (const FactoryInfo& factory : rules().factories) {
            for (const BarnProductUnlockState& offer :
                 mill().getAvailableFactoryProducts(factory.id)) {
                need(isMillOpen(factory) ? offer.product->ingredients
                                         : std::vector<ProductQuantity>());
            }
        }
        for (const AnimalHouseInfo& house : rules().animalHouses) {
            if (AnimalHouseManager::Instance().isBuildingUnlocked(house.id)) {
                need({{house.ingredientId, 4}});
            }
        }
        return needed;
    }
    // What is worth most, of that what he has least of, and first of all what he needs.
    double worthOf(const BarnProduct& product) const {
        // With a sell price of 10, a production price of 4 and 6 experience, the upper part is 10
        // - 4 + 3 + 1 = 10. With none held that gives 1.0, with ten held 0.5, and three times as
        // much while fewer are held than needed_ asks for. The 10 below keeps an empty stock from
        // dividing by zero.
        int held = barn().getProductQuantity(product.id);
        auto need = needed_.find(product.id);
        double isNeeded = need != needed_.end() && held < need->second ? 3 : 1;
        return isNeeded *
               (product.sellPrice - product.productionPrice + product.experience / 2.0 + 1) /
               (10.0 + held);
    }
    template <class Condition>
    const BarnProduct* choose(const std::vector<BarnProductUnlockState>& offers,
                              const Condition& isPossible) {
        // worthOf() reads needed_, so it must be filled before the first comparison. It is worked
        // out anew for each choice, because every deed may change orders and recipes.
        needed_ = needs();
        const BarnProduct* best = nullptr;
        for (const BarnProductUnlockState& offer : offers) {
            // Only a strictly greater worth replaces the best, so the earlier offer wins a tie. If
            // nothing is available and possible, the answer is null, and callers must check for
            // it.
            if (offer.state == BarnProductUnlockState::State::Available &&
                isPossible(*offer.product) && (!best || worthOf(*offer.product) > worthOf(*best))) {
                best = offer.product;
            }
        }
        return best;
    }
    // A careful farmer hurries in about 1 case of 100 and pays at most a tenth: with 250 crystals,
    // up to 25. A careless one does so in about 10 of 100 and may spend everything. The draw comes
    // first, so it is used up even when the price is too high.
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
        // The second moment counts only if nothing fits the first. If he leaves in 10 minutes and
        // returns in 8 hours, a crop of 5 minutes is taken even when one of 6 hours is worth more;
        // the long one is sown only when no affordable crop is ripe before he goes.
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

    // Hurrying also brings the crop in: the worth holds the price, the experience and one piece,
    // so harvest() has nothing left to do on this field. The price is reckoned from the time left
    // at this moment and handed to the game with the deed.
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
        // While a tool is lacking, this branch always returns, so the barn itself is enlarged only
        // in a later call. A tool is bought only with fewer than 5 places free and for at most
        // half the crystals: with 81, up to 40.
        if (auto tool = barn().getUpgradeCapacityRequiredPurchase(*next)) {
            return barn().getBarnFreeSpace() < 5 && tool->price <= crystals() / 2 &&
                   make("a tool",
                        {.crystals = -tool->price, .products = {{tool->productId, tool->quantity}}},
                        [&] { return barn().buyBarnProduct(*tool); });
        }
        learn("barn " + std::to_string(next->level));
        // The enlargement costs tools, not crystals; those were paid when the tools were bought.
        return make("a larger barn", Holdings().take(next->tools),
                    [&] { return barn().upgradeBarn(*next); });
    }

    // A careful farmer sells once 5 or fewer places are free, a careless one only when none is
    // left.
    bool sell() {
        std::vector<BarnProductQuantity> held = barn().getProductsInBarn();
        if (held.empty() || barn().getBarnFreeSpace() >= (isCareless ? 1 : 6)) {
            return false;
        }
        const auto& [product, quantity] = held.front();
        // Half, rounded up: 7 gives 4, and a single piece gives 1 rather than a sale of nothing.
        int sold = (quantity + 1) / 2;
        return make("a sale",
                    {.crystals = sold * product->sellPrice, .products = {{product->id, -sold}}},
                    [&] { return barn().sellProduct(*product, sold); });
    }

    // --- the mill ---

    static FactoryManager& mill() { return FactoryManager::Instance(); }
    // The opening task opens the mill as a whole, the level each factory by itself. A factory
    // without a required level counts as closed.
    static bool isMillOpen(const FactoryInfo& factory) {
        std::optional<int> level = mill().getRequiredLevel(factory);
        return TaskManager::Instance().isTaskDone(OpeningTask::Mill) && level &&
               FarmLevelManager::Instance().farmLevel() >= *level;
    }

    // Here a product reaches the barn, and only here are its experience and its quantity reckoned.
    // A shelf whose product doesn't fit is passed over, since a later one may hold something
    // smaller.
    bool emptyAShelf() {
        for (const FactoryInfo& factory : rules().factories) {
            for (int shelf = 0; shelf < factory.shelves.total(); ++shelf) {
                const BarnProduct* made = mill().getShelfContent(factory.id, shelf).productInside;
                if (made && mill().hasEnoughStorageInBarnForNewProduct(*made)) {
                    learn(made->idName);
                    return make("a shelf",
                                {.experience = made->experience,
                                 .products = {{made->id, made->producedQuantity}}},
                                [&] { return mill().moveToBarnFromShelf(factory.id, shelf); });
                }
            }
        }
        return false;
    }

    // Moves a product on from the queue to the active place and from there to a shelf. Neither
    // step touches the barn, so their worth is empty: the ingredients left in fillABox(), and the
    // product arrives in emptyAShelf().
    bool keepTheMillGoing() {
        for (const FactoryInfo& factory : rules().factories) {
            std::optional<int> shelf = mill().getFreeShelfId(factory.id);
            FactoryActiveProductState active = mill().getActiveProductState(factory.id);
            if (active.isFinished && shelf) {
                return make("a finished product", {},
                            [&] { return mill().moveToShelf(factory.id, *shelf, 0); });
            }
            if (mill().canShiftBoxesToActiveProduct(factory.id)) {
                return make("the next product", {},
                            [&] { return mill().moveBoxFromQueueToActive(factory.id); });
            }
            // Hurrying puts the product straight on a shelf, so a free one is needed here too.
            // Asking for the price and the shelf first means that no draw is made when there is
            // nothing to hurry.
            int price = active.speedUpPrice;
            if (price > 0 && shelf && canHurry(price)) {
                return make("a hurried mill", {.crystals = -price},
                            [&] { return mill().moveToShelf(factory.id, *shelf, price); });
            }
        }
        return false;
    }

    // The ingredients are paid at once, when the product enters the box. A factory for which
    // nothing can be made is skipped, so it doesn't hold up the next.
    bool fillABox() {
        for (const FactoryInfo& factory : rules().factories) {
            if (!isMillOpen(factory) || !mill().getFreeBoxId(factory.id)) {
                continue;
            }
            const BarnProduct* best = choose(
                mill().getAvailableFactoryProducts(factory.id), [](const BarnProduct& product) {
                    return barn().hasEnoughIngredients(product.ingredients);
                });
            if (best) {
                return make("a box", Holdings().take(best->ingredients),
                            [&] { return mill().addProductToBox(factory.id, *best); });
            }
        }
        return false;
    }

    bool enlargeTheMill() {
        for (const FactoryInfo& factory : rules().factories) {
            for (FactoryExtensionType type :
                 {FactoryExtensionType::ExtendBoxes, FactoryExtensionType::ExtendShelves}) {
                FactoryPieceInfo next = mill().getExtensionPrice(factory.id, type);
                // He spends at most two thirds, rounded down: with 100 crystals, up to 66. Boxes
                // are tried before shelves within each factory.
                if (isMillOpen(factory) && next.isForSale &&
                    next.purchasePrice <= crystals() * 2 / 3) {
                    learn(fmt::format("mill for {}", next.purchasePrice));
                    return make("a larger mill", {.crystals = -next.purchasePrice},
                                [&] { return mill().buyExtension(factory.id, type); });
                }
            }
        }
        return false;
    }

    // --- animals ---

    bool tendAnimals() {
        using State = AnimalHousePieceInfo::State;
        AnimalHouseManager& houses = AnimalHouseManager::Instance();
        for (const AnimalHouseInfo& house : rules().animalHouses) {
            if (!houses.isBuildingUnlocked(house.id) ||
                FarmLevelManager::Instance().farmLevel() < houses.getRequiredLevel(house)) {
                continue;
            }
            const BarnProduct& product = houses.getAnimalHouseProduct(house);
            Holdings yield{.experience = product.experience, .products = {{product.id, 1}}};
            std::vector<AnimalHousePieceInfo> animals = houses.getAnimalStates(house.id);
            // The place in the list is also the animal's id for the game. The first animal that
            // allows a deed ends the search, so a house is seen to fully only over several calls.
            for (int id = 0; id < std::ssize(animals); ++id) {
                const AnimalHousePieceInfo& animal = animals[static_cast<std::size_t>(id)];
                if (animal.state == State::FinishedProducing && barn().hasEnoughPlace(1)) {
                    learn(product.idName);
                    return make("what an animal gave", yield,
                                [&] { return houses.collectProduct(house, id, 0); });
                }
                if (animal.state == State::Free &&
                    barn().getProductQuantity(house.ingredientId) > 0) {
                    return make("a meal", Holdings().take({{house.ingredientId, 1}}),
                                [&] { return houses.startProducing(house.id, id); });
                }
                if (animal.state == State::ForSale && animal.purchasePrice <= crystals() * 2 / 3) {
                    learn(fmt::format("{} {}", house.idName, id + 1));
                    // The deed names only the house, not the animal. The price of the entry found
                    // here must therefore be the one the game charges, or make() reports the
                    // difference.
                    return make("an animal", {.crystals = -animal.purchasePrice},
                                [&] { return houses.buyExtension(house); });
                }
            }
        }
        return false;
    }

    // --- orders ---

    bool serveCustomers() {
        OrdersManager& orders = OrdersManager::Instance();
        if (!orders.isOrdersUnlocked()) {
            return false;
        }
        // The reward is there while the car is still on its way, so the delivery time has to be
        // checked as well. A productId of 0 means that no product comes with it.
        if (std::optional<PlayerOrderReward> reward = orders.getCarReward();
            reward && orders.getDeliveryEndTime() <= TimeUtilsMS::Now()) {
            Holdings worth{reward->crystals, reward->experience};
            if (reward->productId != 0) {
                worth.products[reward->productId] = 1;
            }
            return make("the car's reward", worth, [&] {
                orders.collectCarReward();
                return !orders.getCarReward();
            });
        }
        // Expired orders go first, then new ones are made and stored, so the list below is up to
        // date. This happens even when no deed follows, and outside make(), so it isn't reckoned.
        orders.closeExpiredOrders();
        orders.saveGeneratedOrders(orders.generateNewOrders());
        for (const OneOrder& order : orders.getOrdersList()) {
            // A reward not yet collected keeps the next order back. Sending is worth only the
            // products given away; crystals and experience are reckoned later, when the reward is
            // collected.
            if (order.state == OrderState::ReadyForShipping && !orders.getCarReward()) {
                return make("an order", Holdings().take(order.products),
                            [&] { return orders.sendOrder(order.orderId).has_value(); });
            }
            // Each unready order gets its own draw: with three of them, a careful farmer refuses
            // one in about 3 looks of 100, a careless one in about 14. The return right after the
            // deed keeps the loop from going on over a list that has just changed.
            if (order.state == OrderState::NotReady && mood(isCareless ? 5 : 1)) {
                return make("a refusal", {}, [&] {
                    orders.cancelOrder(order.orderId);
                    return true;
                });
            }
        }
        return false;
    }

    RandomSource& chance_;
    // Holds the needs as of the last choose(); worthOf() has no other source for them.
    std::map<int, int> needed_;
};

} // namespace backend
