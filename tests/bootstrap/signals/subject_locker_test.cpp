/*
 * Checks when a SubjectLocker opens and closes and what becomes of the actions that wait for it.
 * Locks are counted, and after the last one is gone the locker stays closed for a short while
 * before isRouteBlocked changes. A lock belongs to a context and a locker may have a parent, so
 * the end of a scene releases locks and drops waiting actions.
 */
#include "bootstrap/signals/subject_locker.h"

#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <functional>
#include <stdexcept>
#include <vector>

namespace bootstrap {
namespace {

using testing::ElementsAre;

class SubjectLockerTest : public EngineTest {
public:
    ManualSubjectContext scene;
    std::shared_ptr<SubjectLocker> locker = std::make_shared<SubjectLocker>(scene);
};

TEST_F(SubjectLockerTest, IsOpenShortlyAfterTheLastLockHasGone) {
    std::vector<bool> told;
    locker->isRouteBlocked.subscribe(scene, [&](bool blocked) { told.push_back(blocked); });
    auto first = locker->block(scene);
    auto second = locker->block(scene);

    first->unlock();
    // Unlocking the same lock twice must not use up the second one, which still holds.
    first->unlock();
    play(0.3f);
    EXPECT_TRUE(locker->isBlocked());

    second->unlock();
    play(0.1f);
    // The delay after the last unlock is longer than 0.1 seconds and over by 0.3.
    EXPECT_TRUE(locker->isBlocked());
    play(0.2f);
    EXPECT_FALSE(locker->isBlocked());
    // The first false is the value at subscribing. The second lock brings no further true.
    EXPECT_THAT(told, ElementsAre(false, true, false));

    // One unblocking too many leaves the count at 0; below that, the next block would have no
    // effect.
    locker->unblockSubject(0);
    step();
    EXPECT_EQ(locker->blockRequests(), 0);
}

TEST_F(SubjectLockerTest, ALockEndsWithWhatItWasTakenFor) {
    ManualSubjectContext flight;
    // The returned lock is dropped at once, which doesn't release it: the flight context decides.
    locker->block(flight);
    play(1);
    EXPECT_TRUE(locker->isBlocked());
    flight.unsubscribeAll();
    play(0.3f);
    EXPECT_FALSE(locker->isBlocked());
}

TEST_F(SubjectLockerTest, WhatIsPlannedWaitsForParentsTooAndIsForgottenWithTheScene) {
    // The locker is the parent here, so an action planned on tabs waits for the locks of both.
    auto tabs = std::make_shared<SubjectLocker>(locker);
    int opened = 0;
    auto lock = locker->block(scene);
    tabs->planAction([&] { ++opened; });
    play(1);
    EXPECT_EQ(opened, 0);
    lock->unlock();
    play(0.5f);
    EXPECT_EQ(opened, 1);

    locker->blockSubject();
    tabs->planAction([&] { ++opened; });
    Task<bool> open = tabs->waitForUnblock();
    // Ends the scene before the locker opens: the planned action is forgotten, so opened stays at
    // 1, and the wait answers false.
    scene.unsubscribeAll();
    locker->unblockSubject(0);
    play(0.5f);
    EXPECT_EQ(opened, 1);
    EXPECT_FALSE(open.result());
}

TEST_F(SubjectLockerTest, ACoroutineHoldsALockHoweverItEnds) {
    LogCapture log;
    const std::function<void(std::unique_ptr<TaskSource<>>)> endings[] = {
        [](auto action) { action->complete(); },
        [](auto action) { action->fail(std::make_exception_ptr(std::runtime_error("no way"))); },
        [](auto action) { action = nullptr; }, // as with the scene that it belonged to
    };
    // Completed, failed or destroyed without an answer: the lock has to go in each case, or the
    // locker would stay closed for good.
    for (const auto& end : endings) {
        auto action = std::make_unique<TaskSource<>>();
        locker->planAction([task = action->task()] { return task; });
        play(1);
        EXPECT_TRUE(locker->isBlocked());
        // The source moves into the ending and dies there, so the third one has nothing to do but
        // let go of it.
        end(std::move(action));
        play(0.3f);
        EXPECT_FALSE(locker->isBlocked());
    }
    EXPECT_EQ(log.count("no way"), 1);
}

} // namespace
} // namespace bootstrap
