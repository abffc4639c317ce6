/*
 * Plays the order board with a finger: choosing, sending and removing orders, and taking the
 * reward when the car is back. Each test sets up the player, opens the route and presses buttons
 * by name, then looks at the player, the OrdersManager and the pop-ups left on the screen. The
 * route calls back when it is over, and that is counted to see that it ends just once. Time has to
 * be played, since new orders and the car's return depend on it.
 */
#include "game/farm/orders/orders_pop_up.h"

#include "framework/storage/key_value.h"
#include "framework/time/time_utils.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/orders/orders_delivery_pop_up.h"
#include "game/farm/orders/orders_manager.h"
#include "game/farm/orders/orders_one_pointer.h"
#include "game/farm/orders/orders_route.h"
#include "game/farm/rules_manager.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/gg_button.h"
#include "game/shops/crystals_manager.h"

namespace {

using namespace game;

constexpr int Wheat = 1;

// The board as the player finds it, who has nothing but a finger.
class OrdersPopUpTest : public SceneTest {
public:
    OrdersPopUpTest() {
        KeyValue::setPrefix("tillowmere");
        change([](Player& player) {
            player.completedTasks = {{.taskId = 19, .serverId = TaskManager::ServerID_Done}};
        });
        CrystalsManager::Instance().init();
        TaskManager::Instance().init();
        FarmLevelManager::Instance().init();
        OrdersManager::Instance().init();
    }

    Player& player() { return Api::Instance().playerBypassingActions(); }
    // The parameter hides the method of the same name, so the first line calls what was passed in.
    // The notice comes after it, so that listeners see the changed player.
    template <class Change> void change(Change change) {
        change(player());
        Api::Instance().notifyPlayerUpdated();
    }
    void order(int place, int wheat) {
        change([=](Player& player) {
            player.builder.setOrder(place, PlayerOrder{.products = {{Wheat, wheat}},
                                                       .experience = 3,
                                                       .crystals = 5,
                                                       .heroId = place});
        });
    }

    void open() {
        scene().route<OrdersRoute>().showOrdersRoute([this] { ++ended; });
        arrive();
    }
    GGButton* button(const std::string& name) {
        // A pop-up has to be open, as the search begins at its object.
        for (GGButton* button :
             Object::findAnywhere<PopUp>()->object().findAllInChildren<GGButton>()) {
            if (button->object().name() == name) {
                return button;
            }
        }
        return nullptr;
    }
    // A button that isn't there is passed over in silence, so a test has to check the effect of
    // its taps.
    void tap(const std::string& name) {
        if (GGButton* found = button(name)) {
            click(found->object());
        }
    }
    std::size_t orders() { return OrdersManager::Instance().getOrdersList().size(); }

    int ended = 0;
};

TEST_F(OrdersPopUpTest, TheOrderIsSentAndItsRewardTaken) {
    order(0, 4);
    order(1, 2);
    // Three wheat are enough for order 1, which needs 2, but not for order 0, which needs 4. One
    // is left after the sending, also when the button is pressed twice.
    change([](Player& player) { player.builder.barn.addProduct(Wheat, 3); });
    open();
    tap("send"); // the one that is ready was chosen already
    tap("send");
    arrive();
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(Object::findAnywhere<OrdersPopUp>());
    EXPECT_EQ(player().builder.barn.getProductQuantity(Wheat), 1);

    open();
    ASSERT_TRUE(Object::findAnywhere<OrdersDeliveryPopUp>());
    // While the car is on its way there is no button to take the reward; it comes after the 20
    // seconds of the delivery.
    EXPECT_FALSE(button("take"));
    play(20);
    tap("take");
    tap("take");
    arrive();
    EXPECT_EQ(player().crystals, 5);
    EXPECT_EQ(player().experience, 3);
    EXPECT_TRUE(find<OrdersPopUp>()) << "there is more to send";
}

TEST_F(OrdersPopUpTest, ARewardThatHeLeavesWaitsForHim) {
    // The reward is set without a delivery, so the car counts as back already.
    change([](Player& player) { player.builder.orderReward = PlayerOrderReward{.crystals = 5}; });
    open();
    tap("close");
    arrive();
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(Object::findAnywhere<PopUp>());
    EXPECT_TRUE(OrdersManager::Instance().getCarReward());
}

TEST_F(OrdersPopUpTest, NewOrdersComeWhileHeLooks) {
    open();
    play(2);
    std::size_t came = orders();
    EXPECT_GT(came, 0U);
    tap("close");
    arrive();
    open();
    play(2);
    // The board was filled the first time, so looking at it again adds no orders.
    EXPECT_EQ(orders(), came);

    // The place of one that he removes is free after its time, and another order comes there.
    int place = OrdersManager::Instance().getOrdersList().front().orderId;
    // The slips are named from 1, the places count from 0.
    tap(std::to_string(place + 1));
    tap("delete");
    // The rule is in milliseconds and the clock takes seconds. The cast keeps the fraction that a
    // division of integers would drop.
    clock.pass(static_cast<double>(RulesManager::Instance().rules().config.cancelOrderWaitTime) /
               1000);
    play(4);
    EXPECT_EQ(orders(), came);
    for (const OneOrder& order : OrdersManager::Instance().getOrdersList()) {
        EXPECT_NE(order.state, OrderState::CanceledOrder);
    }
}

// Nobody asks, also when some of it lies in the barn. Who then presses there again pays nothing.
TEST_F(OrdersPopUpTest, OnePressThrowsAnOrderAway) {
    order(0, 4);
    change([](Player& player) {
        player.builder.barn.addProduct(Wheat, 1);
        player.crystals = 500;
    });
    open();
    tap("1");
    // The place is kept as a pixel, because the second press has to hit whatever lies there once
    // the order is cancelled, and not look for a button by name.
    Vec2 bin = pixelOf(button("delete")->object());
    click(bin);
    EXPECT_EQ(OrdersManager::Instance().getOrderStateById(0)->state, OrderState::CanceledOrder);
    play(1);
    click(bin);
    EXPECT_EQ(player().crystals, 500);
}

TEST_F(OrdersPopUpTest, AnOrderCanBeSentAsSoonAsItHangsThere) {
    // The barn holds nothing but wheat, so the first slip must ask for wheat alone, and for no
    // more than 30.
    change([](Player& player) { player.builder.barn.addProduct(Wheat, 30); });
    open();
    auto* slip = Object::findAnywhere<OrdersOnePointer>();
    ASSERT_TRUE(slip);
    // The slip hangs there before the manager's list has it; new orders are saved only when all
    // have come, or when one is sent earlier.
    ASSERT_EQ(orders(), 0U) << "others are still to come";
    click(slip->button().object());
    tap("send");
    EXPECT_TRUE(OrdersManager::Instance().getCarReward());
}

TEST_F(OrdersPopUpTest, ThoseThatHeDoesntWaitForAreGone) {
    open();
    // Closed before the new orders have all come, the board keeps none of them, unlike above,
    // where two seconds were played first.
    tap("close");
    arrive();
    EXPECT_EQ(orders(), 0U);
    EXPECT_EQ(ended, 1);
}

} // namespace
