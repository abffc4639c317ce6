/*
 * One test runs the event's route on the farm while a task animation is under way, and expects the
 * event to start and the callback to come without a tutorial. The other lets the event run out
 * over an open farm and then clicks its building.
 */
#include "game/nest/grow_up_event_route.h"

#include "engine/values/log.h"
#include "framework/time/time_utils.h"
#include "game/farm/farm_hub.h"
#include "game/farm/story/task_scenes.h"
#include "game/hub/choose_level_scene.h"
#include "game/hub/play_button.h"
#include "game/nest/animal_event_pop_up.h"
#include "game/nest/grow_up_event_building.h"
#include "game/nest/grow_up_event_manager.h"
#include "game/player/api_online.h"
#include "game/scenes/mini_route.h"
#include "game/scenes/tutorial/tutorial.h"

namespace game {
namespace {

TEST_F(FarmHub, NobodyIsLedToANestOfWhichTheStoryCouldntTell) {
    ApiOnline::setOnlineMode();
    open(20);
    startCustomTaskAnimation("special-bonuscollection", [](bool) {}); // people are busy
    LogCapture log;
    MiniRouteParams args;
    int done = 0;
    GrowUpEventRoute::miniRoute(scene(), args, [&] { ++done; });
    play(2);
    EXPECT_TRUE(GrowUpEventManager::Instance().isGrowUpEventNow());
    EXPECT_EQ(done, 1);
    EXPECT_FALSE(find<Tutorial>());
}

TEST_F(FarmHub, ANestIsGoneWhenItsTimeHasEndedOverTheFarm) {
    Player& player = Api::Instance().playerBypassingActions();
    // The start is set before the hub opens, so that the building already stands there when the
    // farm is shown.
    player.growUpEventStart = TimeUtilsMS::Now();
    open(20);
    auto* nest = Object::findAnywhere<GrowUpEventBuilding>();
    ASSERT_TRUE(nest);
    auto& hub = dynamic_cast<ChooseLevelScene&>(scene());
    GrowUpEventRoute::refreshHub(hub);
    const Object& owl = *hub.playButton->object().findChild("event");
    EXPECT_TRUE(owl.isActive());
    clock.pass(GrowUpEventManager::GROW_UP_EVENT_DURATION / 1000.0);
    // This click comes after the end: it must open no pop-up, but take away both the building and
    // the owl.
    nest->onClick();
    EXPECT_FALSE(find<AnimalEventPopUp>());
    EXPECT_FALSE(Object::findAnywhere<GrowUpEventBuilding>());
    EXPECT_FALSE(owl.isActive());
}

} // namespace
} // namespace game
