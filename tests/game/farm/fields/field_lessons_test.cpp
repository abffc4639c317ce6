// The first evening on the fields, with a finger that does what the heroine says.
#include "game/farm/barn/barn_building.h"
#include "game/farm/barn/barn_pop_up.h"
#include "game/farm/barn/barn_product_item.h"
#include "game/farm/barn/barn_sell_item_m_pop_up.h"
#include "game/farm/builder_manager.h"
#include "game/farm/builder_tutorials.h"
#include "game/farm/farm_hub.h"
#include "game/farm/fields/field_building.h"
#include "game/farm/fields/field_speed_up_widget.h"
#include "game/farm/fields/field_start_growing_widget.h"
#include "game/farm/map/find_building.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/product_draggable_icon.h"
#include "game/farm/rules.h"
#include "game/farm/story/task_book.h"
#include "game/scenes/tutorial/lesson_step.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/tutorial/tutorial_content.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/shops/crystals_manager.h"

namespace game {
namespace {

class FieldLessonsTest : public FarmHub {
public:
    using Can = bool (FieldBuilding::*)() const;

    void startLessons() {
        CrystalsManager::Instance().init();
        BuilderManager::Instance().init();
        open(3);
        SerTask task;
        task.taskId = 9;
        ASSERT_TRUE(BuilderTutorials::startTaskTutorial(task));
        play(2);
        ASSERT_TRUE(find<Tutorial>());
    }
    std::vector<FieldBuilding*> fields(Can can) {
        std::vector<FieldBuilding*> found;
        for (const Ref<BuildingBase>& building : map().renderedBuildings()) {
            auto* field = dynamic_cast<FieldBuilding*>(building.get());
            if (field && (field->*can)()) {
                found.push_back(field);
            }
        }
        return found;
    }
    // In the window, as the map's own camera sees it.
    Vec2 placeOf(const FieldBuilding& field) {
        return map().input->object().find<Camera>()->worldToScreen(field.object().worldPosition());
    }
    void tap(const FieldBuilding& field) {
        click(placeOf(field));
        play(1);
    }
    // What the first of them offers, over all of them.
    void workOn(Can can) {
        std::vector<FieldBuilding*> all = fields(can);
        ASSERT_FALSE(all.empty());
        tap(*all.front());
        press(pixelOf(
            map().activeBuildingUI()->object().findInChildren<ProductDraggableIcon>()->object()));
        Vec2 last;
        for (FieldBuilding* field : all) {
            last = placeOf(*field);
            drag(last);
            step();
        }
        release(last);
        play(2);
    }
    void expectAFreeFarm() {
        play(3);
        EXPECT_FALSE(find<Tutorial>());
        const IsoInput& input = *map().input;
        EXPECT_FALSE(input.ignoreDrag || input.ignoreZoom || input.tutorialAllowClick);
        EXPECT_FALSE(FieldSpeedUpWidget::tutorialMode || FieldStartGrowingWidget::hideLockedItems);
    }
};

TEST_F(FieldLessonsTest, LeadFromTheFirstSeedToTheFirstHarvest) {
    startLessons();
    int crystals = CrystalsManager::Instance().crystalsQuantity();
    std::size_t land = fields(&FieldBuilding::canStartGrowing).size();
    workOn(&FieldBuilding::canStartGrowing);
    ASSERT_EQ(fields(&FieldBuilding::canSpeedUp).size(), land);

    tap(*fields(&FieldBuilding::canSpeedUp).front());
    click(map().activeBuildingUI()->object().findInChildren<CandyButton>()->object());
    play(3);
    ASSERT_EQ(fields(&FieldBuilding::canGather).size(), land);
    EXPECT_EQ(CrystalsManager::Instance().crystalsQuantity(), crystals) << "this time it's free";

    ASSERT_TRUE(find<Tutorial>());
    workOn(&FieldBuilding::canGather);
    EXPECT_EQ(Api::Instance().currentPlayer().builder.barn.getProductQuantity(BarnProductId::Wheat),
              static_cast<int>(land));

    ASSERT_TRUE(find<Tutorial>()) << "now it is to be sold";
    findBuilding<BarnBuilding>(map())->onClick();
    click(shown<BarnPopUp>().object().findInChildren<BarnProductItem>()->object());
    click(*findButton(shown<BarnSellItemMPopUp>(), "sell"));
    play(2);
    EXPECT_GT(CrystalsManager::Instance().crystalsQuantity(), crystals);
    EXPECT_FALSE(find<BarnPopUp>());
    expectAFreeFarm();
    workOn(&FieldBuilding::canStartGrowing);
    EXPECT_FALSE(fields(&FieldBuilding::canSpeedUp).empty()) << "from now on it takes its time";
}

TEST_F(FieldLessonsTest, LeaveNothingBehindWhenTheyAreSkippedOrTheHubGoes) {
    startLessons();
    click(find<TutorialContent>()->skipButton()->object());
    expectAFreeFarm();

    startLessons();
    change("Ground");
    play(1);
    EXPECT_FALSE(find<Tutorial>());
    EXPECT_FALSE(FieldStartGrowingWidget::hideLockedItems);
}

} // namespace
} // namespace game
