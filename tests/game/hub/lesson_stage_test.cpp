#include "game/hub/lesson_stage.h"

#include "game/farm/farm_hub.h"
#include "game/farm/map/building_base.h"
#include "game/farm/map/building_ui_panel.h"
#include "game/hub/lead_to_building.h"
#include "game/hub/play_button.h"
#include "game/scenes/messages/message_pop_ups.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/tutorial/tutorial_arrow.h"
#include "game/scenes/tutorial/tutorial_content.h"
#include "game/scenes/widgets/candy_button.h"

namespace game {
namespace {

class LessonStageTest : public FarmHub {
public:
    ChooseLevelScene& hub() { return dynamic_cast<ChooseLevelScene&>(scene()); }
    bool canPlay() {
        bool opened = false;
        Delegate<std::int32_t> note = [&](int) { opened = true; };
        hub().playButton->signalOnLevelClick.AddListener(note);
        if (hub().playButton->object().isActiveInTree()) {
            click(hub().playButton->object());
        }
        hub().playButton->signalOnLevelClick.RemoveListener(note);
        arrive();
        if (PopUp* popUp = Object::findAnywhere<PopUp>()) {
            popUp->hide();
        }
        arrive();
        return opened;
    }
};

TEST_F(LessonStageTest, LeavesHubAndMapAsTheyWere) {
    open(1);
    IsoInput& input = *map().input;
    float zoom = input.getCameraZoom();
    {
        LessonStage stage(
            hub(), {.zoomLevel = 0.1f, .isClickAllowed = [](IsoTransform&) { return false; }});
        play(1);
        EXPECT_FALSE(canPlay());
        EXPECT_TRUE(input.ignoreDrag() && input.ignoreZoom() && input.tutorialAllowClick);
        EXPECT_NE(input.getCameraZoom(), zoom);
        map().signalHideSceneUI.Invoke(false); // a widget of the map has closed
        play(1);
        EXPECT_FALSE(canPlay()) << "the lower buttons come back with the end of the lesson";
    }
    play(8);
    EXPECT_FALSE(input.ignoreDrag() || input.ignoreZoom() || input.tutorialAllowClick);
    EXPECT_NEAR(input.getCameraZoom(), zoom, 0.01f);
    EXPECT_FALSE(map().noLevelUp);
    EXPECT_TRUE(canPlay());
}

TEST_F(LessonStageTest, WhatABuildingOffersIsSeenByTheCameraOfTheInterface) {
    open(1);
    EXPECT_EQ(map().builderUiRoot->object().layer(), hub().playButton->object().layer());
}

TEST_F(LessonStageTest, LeadsToABuildingUntilItOpensOrIsSkippedOrTheHubGoes) {
    enum class End { Opened, Skipped, HubGone };
    for (End end : {End::Opened, End::Skipped, End::HubGone}) {
        open(1);
        ASSERT_FALSE(map().renderedBuildings().empty());
        Task<bool> leading =
            leadToBuilding(hub(), "Barn", map().renderedBuildings().front().get(), "Look!");
        play(2);
        EXPECT_TRUE(leading.isRunning());
        EXPECT_TRUE(find<TutorialArrow>());
        if (end == End::Opened) {
            InWorkPopUp::create(hub());
            ASSERT_TRUE(find<PopUp>());
            ASSERT_TRUE(leading.isDone());
            EXPECT_TRUE(leading.result());
            find<PopUp>()->hide();
            play(1);
            EXPECT_TRUE(canPlay());
        } else if (end == End::Skipped) {
            click(find<TutorialContent>()->skipButton()->object());
            play(2);
            ASSERT_TRUE(leading.isDone());
            EXPECT_FALSE(leading.result());
            EXPECT_TRUE(canPlay());
        } else {
            change("Ground");
            play(1);
            EXPECT_FALSE(leading.isRunning());
        }
        EXPECT_FALSE(find<Tutorial>());
    }
}

} // namespace
} // namespace game
