#include "game/scenes/mini_route_runner.h"

#include "engine/engine_loop.h"
#include "engine/objects/object.h"
#include "engine/ui/touch.h"
#include "game/scenes/game_scene.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;

class MiniRouteRunnerTest : public EngineTest {
public:
    GameScene& scene = Object::create("scene").add<GameScene>();
    std::vector<std::string> seen;
    CallbackVoid waiting; // of the step that "shows" something

    CallbackVoid end = [this] { seen.push_back("end"); };
    Route quick = [this](GameScene&, CallbackVoid done) {
        seen.push_back("quick");
        done();
        done(); // the second call counts for nothing
    };
    Route slow = [this](GameScene&, CallbackVoid done) {
        seen.push_back("slow");
        waiting = done;
    };
};

TEST_F(MiniRouteRunnerTest, StepsFollowEachOther) {
    MiniRouteRunner::startRoutes(scene, {quick, slow, quick, slow}, end);
    EXPECT_THAT(seen, ElementsAre("quick", "slow"));
    CallbackVoid first = waiting;
    first();
    EXPECT_THAT(seen, ElementsAre("quick", "slow", "quick", "slow"));
    first();
    EXPECT_EQ(seen.size(), 4u);
    waiting();
    EXPECT_EQ(seen.back(), "end");
    MiniRouteRunner::startRoutes(scene, {}, end);
    EXPECT_EQ(seen.size(), 6u);
}

TEST_F(MiniRouteRunnerTest, ARunEndsWithItsScene) {
    MiniRouteRunner::startRoutes(scene, {slow, quick}, end);
    scene.object().destroy();
    waiting();
    EXPECT_THAT(seen, ElementsAre("slow"));
}

TEST_F(MiniRouteRunnerTest, NothingComesWhileThePlayerLeaves) {
    Claim pause = uiTouches().pause(); // as from the request for another scene on
    MiniRouteRunner::startRoutes(scene, {quick}, {});
    play(0.1f);
    EXPECT_TRUE(seen.empty());
    pause = nullptr;
    play(0.1f);
    EXPECT_THAT(seen, ElementsAre("quick"));
}

// The window has closed already, and the last frames only wait for the server.
TEST_F(MiniRouteRunnerTest, NothingComesThatNobodySees) {
    pauseApplication(true);
    MiniRouteRunner::startRoutes(scene, {quick}, {});
    play(0.1f);
    EXPECT_TRUE(seen.empty());
    pauseApplication(false);
    play(0.1f);
    EXPECT_THAT(seen, ElementsAre("quick"));
}

TEST_F(MiniRouteRunnerTest, StepsOfOneRunTellEachOther) {
    MiniRoute rate = [](GameScene&, MiniRouteParams& args, CallbackVoid done) {
        args.rateGamePopUpWasJustShown = args.hasJustWonLevel;
        done();
    };
    MiniRoute invite = [this](GameScene&, MiniRouteParams& args, CallbackVoid done) {
        seen.push_back(args.rateGamePopUpWasJustShown ? "held back" : "shown");
        done();
    };
    MiniRouteParams afterWin;
    afterWin.hasJustWonLevel = true;
    MiniRouteRunner::startMiniRoute(scene, afterWin, {rate, invite}, {});
    MiniRouteRunner::startMiniRoute(scene, {}, {rate, invite}, {});
    EXPECT_THAT(seen, ElementsAre("held back", "shown"));
}

} // namespace
} // namespace game
