/*
 * Checks waiting for tween actions from coroutines: whether an action reached its end, and a
 * repetition tied to the game clock that ends by cancellation or with its node.
 */
#include "framework/tweens/await_action.h"

#include "framework/tweens/tween_test.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

using AwaitActionTest = TweenTest;

TEST_F(AwaitActionTest, TellsWhetherTheFirstActionCameToItsEnd) {
    // The task covers the delay alone: it is done after 0.3 s while "a" still runs.
    Task<bool> ended = runActionAsync(*tween, node, DelayTime(0.2f)->then(noting("a", 1)));
    Task<bool> stopped = runActionAsync(*tween, node, DelayTime(1), 7);
    EXPECT_TRUE(ended.isRunning());
    playTenths(3);
    ASSERT_TRUE(ended.isDone());
    EXPECT_TRUE(ended.result());
    tween->stopAllActionsByTag(node, 7);
    ASSERT_TRUE(stopped.isDone());
    EXPECT_FALSE(stopped.result());
    EXPECT_EQ(noted, "");
}

TEST_F(AwaitActionTest, RepeatsOnTheBeatOfTheGameClock) {
    step(3.5f);
    auto action = [this] {
        noted += std::to_string(std::lround(clock.gameTime() * 10)) + " ";
        return DelayTime(0.2f);
    };
    Cancellation cancellation;
    Task<> called = repeatActionWithInterval(tween, node, 2, action, cancellation);
    Task<> gone = repeatActionWithInterval(tween, &makeNode("other"), 2, action);
    playTenths(30);
    // The beat falls on multiples of 2 s of game time and not on the start at 3.5 s, so both loops
    // act at 4 and 6.
    EXPECT_EQ(noted, "40 40 60 60 ");
    cancellation.cancel();
    step(0.1f);
    ASSERT_TRUE(called.isDone());
    // Cancelling ends the task with an exception, losing the node ends it quietly.
    EXPECT_THROW(called.check(), Cancelled);
    Object::roots().back()->destroy();
    playTenths(20);
    ASSERT_TRUE(gone.isDone());
    EXPECT_NO_THROW(gone.check());
    EXPECT_EQ(noted, "40 40 60 60 ");
}

} // namespace
} // namespace framework
