/*
 * The start route is run on the hub during a task animation: the path must begin and the callback
 * come once, though the rules are never shown.
 */
#include "game/path/bonus_event_start_route.h"

#include "engine/values/log.h"
#include "game/farm/farm_hub.h"
#include "game/farm/story/task_scenes.h"
#include "game/path/bonus_level_info_pop_up.h"
#include "game/path/path_fixture.h"
#include "game/scenes/mini_route.h"

namespace game {
namespace {

TEST_F(FarmHub, APathOfWhichTheStoryCouldntTellBeginsWithoutAWord) {
    ApiOnline::setOnlineMode();
    open(20);
    BackendEventsManager::Instance().updateActiveEvents(
        {JSONObject::read<BackendEventData>(JSONObject(PathTest::event(7, PathTest::now())))}, 0,
        0);
    // The manager is set up after the list has arrived, and before the route asks it for a path to
    // start.
    PathTest::path().init();
    startCustomTaskAnimation("special-welcome-growupevent", [](bool) {}); // people are busy
    LogCapture log;
    MiniRouteParams args;
    int done = 0;
    BonusEventStartRoute::miniRoute(scene(), args, [&] { ++done; });
    play(2);
    EXPECT_TRUE(PathTest::path().isEventActive());
    EXPECT_EQ(done, 1);
    EXPECT_FALSE(find<BonusLevelInfoPopUp>());
    EXPECT_TRUE(dynamic_cast<ChooseLevelScene&>(scene()).noNextTaskPopUp);
}

} // namespace
} // namespace game
