// What the heroine tells about a building when it stands, and what the player then does with it.
#include "game/farm/animals/animal_house_building.h"
#include "game/farm/animals/animal_house_pop_up.h"
#include "game/farm/builder_manager.h"
#include "game/farm/builder_tutorials.h"
#include "game/farm/farm_hub.h"
#include "game/farm/map/find_building.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/orders/orders_building.h"
#include "game/farm/orders/orders_manager.h"
#include "game/farm/orders/orders_one_pointer.h"
#include "game/farm/orders/orders_pop_up.h"
#include "game/farm/story/task_book.h"
#include "game/scenes/tutorial/lesson_step.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/widgets/gg_button.h"
#include "game/shops/crystals_manager.h"

namespace game {
namespace {

class BuildingLessonsTest : public FarmHub {
public:
    void startLessons(int day, int taskId) {
        Api::Instance().currentPlayer().builder.farmLevel = 20;
        CrystalsManager::Instance().init();
        BuilderManager::Instance().init();
        open(day);
        SerTask task;
        task.taskId = taskId;
        ASSERT_TRUE(BuilderTutorials::startTaskTutorial(task));
        play(2);
        ASSERT_TRUE(find<Tutorial>());
    }
    void expectAFreeFarm() {
        play(3);
        EXPECT_FALSE(find<Tutorial>());
        const IsoInput& input = *map().input;
        EXPECT_FALSE(input.ignoreDrag || input.ignoreZoom || input.tutorialAllowClick);
        EXPECT_FALSE(OrdersManager::Instance().tutorialNoNewOrders);
    }
};

TEST_F(BuildingLessonsTest, TheFirstOrderIsSent) {
    startLessons(10, 19);
    OrdersManager& orders = OrdersManager::Instance();
    auto all = orders.getOrdersList();
    ASSERT_FALSE(all.empty());
    for (const ProductQuantity& wanted : all.front().products) {
        Api::Instance().currentPlayer().builder.barn.addProduct(wanted.productId, wanted.quantity);
    }
    findBuilding<OrdersBuilding>(map())->onClick();
    OrdersPopUp& board = shown<OrdersPopUp>();
    EXPECT_FALSE(findButton(board, "send")) << "the player chooses an order himself";
    ASSERT_TRUE(find<Tutorial>());
    click(board.object().findInChildren<OrdersOnePointer>()->button().object());
    play(1);
    click(*findButton(board, "send"));
    play(2);
    EXPECT_TRUE(orders.getCarReward());
    expectAFreeFarm();
}

TEST_F(BuildingLessonsTest, ClosingTheBoardEndsTheLesson) {
    startLessons(10, 19);
    findBuilding<OrdersBuilding>(map())->onClick();
    shown<OrdersPopUp>().hideInitiated();
    expectAFreeFarm();
}

TEST_F(BuildingLessonsTest, InTheCowshedTheNextLessonsFollow) {
    startLessons(20, 114);
    findBuilding<AnimalHouseBuilding>(map())->onClick();
    ASSERT_TRUE(find<AnimalHousePopUp>());
    play(1);
    EXPECT_TRUE(find<Tutorial>()) << "a hungry cow waits for its feed";
    find<AnimalHousePopUp>()->hideInitiated();
    expectAFreeFarm();
}

} // namespace
} // namespace game
