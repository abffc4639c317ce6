/*
 * Checks the life of an order: how it is made from the rules, sent for the products in the barn,
 * rewarded, or cancelled so that its place is free again later. The fixture writes a small set of
 * rules and starts the managers; tests then change the player directly and call the OrdersManager.
 * New orders are drawn by chance, so those tests repeat the drawing many times and check what
 * holds for each result. generateNewOrders() only proposes orders, and saveGeneratedOrders() puts
 * them on the board.
 */
#include "game/farm/orders/orders_manager.h"

#include "framework/time/time_utils.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/rules_manager.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/shops/crystals_manager.h"
#include "game/shops/economy_fixture.h"

#include <gmock/gmock.h>

#include <set>

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// These are the ids of the products in the rules below and have to agree with them.
constexpr int Wheat = 1;
constexpr int Corn = 2;
constexpr int Brick = 4;
constexpr int Flour = 8;
constexpr int Milk = 11;

class OrdersManagerTest : public EconomyTest {
public:
    OrdersManagerTest() {
        // The rules have to be there before the managers are initialised.
        setRule(R"("maxOrders": 3, "maxItems": 2, "crystalsPerOrder": [1, 100])");
        CrystalsManager::Instance().init();
        TaskManager::Instance().init();
        FarmLevelManager::Instance().init();
        orders.init();
    }

    // The text is set into the braces of the single order rule, so it holds members only, without
    // braces of its own. A later call replaces all rules, and what it leaves out falls back to the
    // defaults.
    void setRule(const std::string& rule) {
        RulesManager::Instance().setRules(JSONObject::read<Rules>(JSONObject(R"({
            "config": {"initialBarnCapacity": 20, "cancelOrderWaitTime": 60000},
            "farmLevel": [{"level": 1}],
            "crystalsPrices": {"prices": [{"price": 5, "time": 60000}]},
            "barnProducts": [
                {"id": 1, "name": "Wheat", "type": 1, "sellPrice": 2, "experience": 1},
                {"id": 2, "name": "Corn", "type": 1, "sellPrice": 3},
                {"id": 3, "name": "Carrot", "type": 1, "minLevel": 2},
                {"id": 4, "name": "Brick", "type": 2},
                {"id": 11, "name": "Milk", "type": 4},
                {"id": 7, "name": "Cow feed", "type": 3, "ingredients": [{"id": 1, "quantity": 1}]},
                {"id": 8, "name": "Flour", "type": 3, "ingredients": [{"id": 1, "quantity": 1}]},
                {"id": 9, "name": "Pancakes", "type": 3, "ingredients": [{"id": 11, "quantity": 1}]}],
            "animalHouses": [{"id": 0, "name": "Cowshed", "product": 11, "ingredient": 7}],
            "ordersProducts": [1, 2, 3, 4, 8, 9, 11],
            "ordersRewards": [4],
            "orders": [{)" + rule + "}]}")));
    }
    // The list is replaced and not added to, so a test can also take back a task that it had
    // finished before.
    void finishTasks(std::vector<int> tasks) {
        changePlayer([&](Player& player) {
            player.completedTasks.clear();
            for (int task : tasks) {
                player.completedTasks.push_back(
                    {.taskId = task, .serverId = TaskManager::ServerID_Done});
            }
        });
    }
    // Place and customer get the same number here, which lets a test check both for duplicates.
    void order(int place, std::vector<ProductQuantity> products) {
        changePlayer([&](Player& player) {
            player.builder.setOrder(place, PlayerOrder{.products = std::move(products),
                                                       .experience = 6,
                                                       .crystals = 9,
                                                       .heroId = place});
        });
    }
    void fill(int product, int quantity) {
        changePlayer([=](Player& player) { player.builder.barn.addProduct(product, quantity); });
    }
    int stored(int product) { return player().builder.barn.getProductQuantity(product); }

    // What the customers ask for in the long run.
    std::set<int> wishes() {
        std::set<int> wishes;
        // Nothing is saved, so each round begins with the same board. 200 rounds make it very
        // unlikely that a possible product never turns up. The set sorts them by id, and the
        // expected lists follow that order.
        for (int i = 0; i < 200; ++i) {
            for (const OneOrder& order : orders.generateNewOrders()) {
                for (const ProductQuantity& product : order.products) {
                    wishes.insert(product.productId);
                }
            }
        }
        return wishes;
    }

    OrdersManager& orders = OrdersManager::Instance();
};

TEST_F(OrdersManagerTest, TheCarTakesTheProductsAndBringsTheReward) {
    order(3, {{Wheat, 2}, {Corn, 1}});
    fill(Wheat, 2);
    EXPECT_FALSE(orders.sendOrder(3)) << "the corn is missing";
    fill(Corn, 4);
    std::int64_t sent = TimeUtilsMS::Now();
    ASSERT_TRUE(orders.sendOrder(3));
    EXPECT_FALSE(orders.sendOrder(3)) << "pressed twice";
    EXPECT_EQ(stored(Wheat), 0);
    EXPECT_EQ(stored(Corn), 3);
    // The delivery takes 20 seconds. The exact comparison needs a clock that stands still between
    // the two calls.
    EXPECT_EQ(orders.getDeliveryEndTime(), sent + 20'000);

    order(4, {{Corn, 1}});
    EXPECT_FALSE(orders.sendOrder(4)) << "it would take the place of the last reward";
    EXPECT_EQ(player().crystals, 0);
    // Whether a brick comes along is left to chance, so it is read before the reward is collected
    // and gone.
    bool hasBrick = orders.getCarReward()->productId == Brick;
    orders.collectCarReward();
    // The second call must add nothing: 9 crystals and 6 experience are paid once. No time has
    // passed since the sending, so the manager doesn't make the reward wait for the car.
    orders.collectCarReward();
    EXPECT_EQ(player().crystals, 9);
    EXPECT_EQ(player().experience, 6);
    EXPECT_EQ(stored(Brick), hasBrick ? 1 : 0);
    EXPECT_TRUE(orders.sendOrder(4));
}

TEST_F(OrdersManagerTest, ThePlaceOfARemovedOrderIsFreeAfterAWhileOrForCrystals) {
    changePlayer([](Player& player) { player.crystals = 100; });
    for (int place : {0, 1, 2}) {
        order(place, {{Wheat, 1}});
        // A cancelled order keeps its place while the wait of 60 seconds lasts. With three places
        // and three cancelled orders there is no room for a new one.
        orders.cancelOrder(place);
    }
    clock.pass(30);
    orders.cancelOrder(0); // again: the wait doesn't begin anew
    EXPECT_THAT(orders.generateNewOrders(), IsEmpty());
    EXPECT_EQ(orders.getOrderStateById(0)->speedUpPrice, 5);
    EXPECT_TRUE(orders.speedUpCanceledOrder(0, 5));
    EXPECT_FALSE(orders.speedUpCanceledOrder(0, 5));
    EXPECT_EQ(player().crystals, 95);
    // Place 0 is already free, and the other two still have 30 seconds to wait.
    EXPECT_FALSE(orders.closeExpiredOrders());

    clock.pass(30);
    EXPECT_EQ(orders.getOrderStateById(1)->speedUpPrice, 0);
    // The price of 5 is the one he saw before. Now it is 0, so the call fails and takes no
    // crystals.
    EXPECT_FALSE(orders.speedUpCanceledOrder(1, 5)) << "the wait was over before he paid";
    EXPECT_EQ(player().crystals, 95);
    int heard = 0;
    orders.signalOnOrdersUpdated.AddListener([&] { ++heard; });
    EXPECT_TRUE(orders.closeExpiredOrders());
    // Two places become free in one call, but the listeners are told once.
    EXPECT_EQ(heard, 1);
    EXPECT_THAT(orders.getOrdersList(), IsEmpty());
}

TEST_F(OrdersManagerTest, EachNewOrderHasItsOwnPlaceAndCustomer) {
    order(7, {{Wheat, 1}});
    for (int i = 0; i < 100; ++i) {
        std::vector<OneOrder> made = orders.generateNewOrders();
        // Place 7 is taken and the rule allows three orders, which leaves two. The sets below have
        // three members only if no place and no customer appears twice.
        ASSERT_EQ(made.size(), 2) << "three in all";
        EXPECT_THAT((std::set{7, made[0].orderId, made[1].orderId}), testing::SizeIs(3));
        EXPECT_THAT((std::set{7, made[0].heroId, made[1].heroId}), testing::SizeIs(3));
    }
    orders.saveGeneratedOrders(orders.generateNewOrders());
    EXPECT_THAT(orders.getOrdersList(), testing::SizeIs(3));
    EXPECT_THAT(orders.generateNewOrders(), IsEmpty());
}

TEST_F(OrdersManagerTest, CustomersWantOnlyWhatTheFarmCanMake) {
    // Carrots need level 2, and bricks are never asked for although the rules list them among the
    // products for orders.
    EXPECT_THAT(wishes(), ElementsAre(Wheat, Corn));
    finishTasks({114});
    // Milk needs cow feed, which is made in the same way as flour, and task 98 is what opens that.
    // Pancakes in turn need milk, so both tasks together bring three products more.
    EXPECT_THAT(wishes(), ElementsAre(Wheat, Corn)) << "the cows have nothing to eat";
    finishTasks({98});
    EXPECT_THAT(wishes(), ElementsAre(Wheat, Corn, Flour));
    finishTasks({98, 114});
    EXPECT_THAT(wishes(), ElementsAre(Wheat, Corn, Flour, 9, Milk));
}

TEST_F(OrdersManagerTest, PricesFitTheRuleAndHalvesGoToTheEvenNumber) {
    fill(Wheat, 1);
    fill(Corn, 1);
    struct Case {
        const char* rule;
        int quantity; // of wheat, which is worth 2; 0 for no order
        int crystals;
    };
    // Five wheat are worth 10, with a quarter added 12.5, which becomes 12. Under the limit of 9,
    // four would cost 10, so it is three: 7.5 becomes 8. Under 7 without profit, three cost 6 and
    // four 8. In the last case even five reach only 10, below the least of 11, so there is no
    // order.
    for (const Case& c : std::initializer_list<Case>{
             {R"("crystalsPerOrder": [1, 100], "normalProfit": [25, 25])", 5, 12}, // 12.5
             {R"("crystalsPerOrder": [1, 9], "normalProfit": [25, 25])", 3, 8},    // 7.5
             {R"("crystalsPerOrder": [1, 7], "normalProfit": [0, 0])", 3, 6},
             {R"("crystalsPerOrder": [11, 100], "normalProfit": [0, 0])", 0, 0}}) {
        SCOPED_TRACE(c.rule);
        setRule(std::string(R"("maxOrders": 1, "maxItems": 1, )") + c.rule);
        OneOrder found;
        for (int i = 0; i < 50; ++i) {
            for (const OneOrder& order : orders.generateNewOrders()) {
                // Corn has another price and is skipped. If no wheat order comes, found stays
                // empty and counts as 0 and 0.
                if (order.products.front().productId == Wheat) {
                    found = order;
                }
            }
        }
        EXPECT_EQ(found.products.empty() ? 0 : found.products.front().quantity, c.quantity);
        EXPECT_EQ(found.crystals, c.crystals);
    }
}

TEST_F(OrdersManagerTest, SomeOrdersNeedALargerBarn) {
    setRule(R"("maxOrders": 1, "crystalsPerOrder": [1, 1000], "extendBarnProbability": 1,
               "maxExtendBarnCount": 50)");
    // Four of the 20 places in the barn are taken, so 16 are free. What is still missing for an
    // order has to be more than that.
    fill(Wheat, 4);
    for (int i = 0; i < 100; ++i) {
        std::vector<OneOrder> made = orders.generateNewOrders();
        ASSERT_EQ(made.size(), 1);
        int wanted = 0;
        for (const ProductQuantity& product : made[0].products) {
            wanted += product.quantity - stored(product.productId);
        }
        EXPECT_GT(wanted, 16) << "so much room there is";
    }
}

TEST_F(OrdersManagerTest, TheFirstOrderIsForTheFirstCrop) {
    std::vector<OneOrder> made = orders.generateTutorialOrders();
    ASSERT_EQ(made.size(), 1);
    EXPECT_EQ(made[0].products.front().productId, Wheat);
    EXPECT_EQ(made[0].crystals, 24);
    EXPECT_EQ(made[0].experience, 12);
    // Unlike generateNewOrders(), this one puts its order on the board itself, at place 2, which
    // is why a second call makes none.
    EXPECT_EQ(orders.getOrderStateById(2)->heroId, 2);
    EXPECT_THAT(orders.generateTutorialOrders(), IsEmpty()) << "it hangs there already";
}

TEST_F(OrdersManagerTest, NobodyOrdersWithoutRules) {
    RulesManager::Instance().setRules({});
    EXPECT_THAT(orders.generateNewOrders(), IsEmpty());
    EXPECT_THAT(orders.generateTutorialOrders(), IsEmpty());
    order(0, {});
    // An order without products can be sent at once, and without rules its reward holds no
    // product, which is id 0.
    EXPECT_EQ(orders.sendOrder(0)->productId, 0);
}

} // namespace
} // namespace game
