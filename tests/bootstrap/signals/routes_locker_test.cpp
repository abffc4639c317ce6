/*
 * Checks the queue of planned actions in RoutesLocker: their order, what happens when one ends
 * badly or is called off, and how a locker inside another behaves. An action is planned with a
 * name and gets its turn when the one before is over; locks taken with block() stand in the same
 * queue. The answer to the planner is a Task that tells whether the action finished or was
 * cancelled. Since launching needs time to pass, the tests call play() before they look.
 */
#include "bootstrap/signals/routes_locker.h"

#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace bootstrap {
namespace {

class RoutesLockerTest : public EngineTest {
public:
    // An action that is done at once and leaves its name.
    RoutesLocker::Action run(std::string id) {
        // The name is captured by value, because the action runs long after the caller's string
        // has gone.
        return [this, id] {
            ran += id;
            return Task<>();
        };
    }

    ManualSubjectContext scene;
    std::shared_ptr<RoutesLocker> routes = std::make_shared<RoutesLocker>(scene);
    std::string ran;
};

TEST_F(RoutesLockerTest, PlannedActionsRunInTheirOrder) {
    // FirstOfAll and LastOfAll also respect priorities that were chosen by number, which First and
    // Last ignore. CalledOff is a Last whose cancellation came before it was planned.
    enum Place { First, FirstOfAll, Last, LastOfAll, CalledOff, At };
    struct Plan {
        Place place;
        std::int32_t priority = 0;
    };
    // Lower priorities run first. In the case with six plans they are a −1, b 1, c −3, d −2, e 0
    // and f −4, which sorts to fcdaeb. In cab, the Last gets 2 and so ties with the chosen 2; a
    // was planned earlier and stays before b.
    const struct {
        std::string order; // of a, b, c …, as they were planned
        std::vector<Plan> plans;
    } cases[] = {
        {"abc", {{Last}, {Last}, {Last}}},
        {"cba", {{First}, {First}, {First}}},
        {"bacd", {{Last}, {First}, {Last}, {Last}}},
        {"ac", {{Last}, {CalledOff}, {Last}}},
        // By themselves they get −1, 1 and −3, and a last one alone 2.
        {"fcdaeb", {{First}, {Last}, {First}, {At, -2}, {At, 0}, {At, -4}}},
        {"cab", {{Last}, {At, 2}, {At, 1}}},
        // Equal priorities: as planned, and a first one before.
        {"abc", {{At, 5}, {At, 5}, {At, 5}}},
        {"ba", {{At, -1}, {First}}},
        // Others don't look at chosen priorities unless they are told to.
        {"ba", {{At, 10}, {Last}}},
        {"ab", {{At, 10}, {LastOfAll}}},
        {"ab", {{At, -10}, {First}}},
        {"ba", {{At, -10}, {FirstOfAll}}},
    };
    for (const auto& [order, plans] : cases) {
        ran.clear();
        // Holds the queue back until the whole case is planned. Otherwise the first action could
        // start before a later one gets ahead of it.
        routes->planedActionBlockedLaunch.setValue(true);
        char id = 'a';
        for (const Plan& plan : plans) {
            std::string name(1, id++);
            Cancellation cancellation;
            if (plan.place == CalledOff) {
                cancellation.cancel();
            }
            // Has a meaning just for the calls that plan first or last; with a chosen priority it
            // isn't passed on.
            bool ignoring = plan.place != FirstOfAll && plan.place != LastOfAll;
            if (plan.place == At) {
                routes->addPlanActionPriorityAsync(name, plan.priority, run(name));
            } else if (plan.place == First || plan.place == FirstOfAll) {
                routes->addPlanActionFirstAsync(name, run(name), ignoring, cancellation);
            } else {
                routes->addPlanActionLastAsync(name, run(name), ignoring, cancellation);
            }
        }
        play(0.1f);
        EXPECT_EQ(ran, "");
        routes->planedActionBlockedLaunch.setValue(false);
        play(0.1f);
        EXPECT_EQ(ran, order);
    }
}

TEST_F(RoutesLockerTest, TheNextOneBeginsHoweverTheOneBeforeEnds) {
    LogCapture log;
    TaskSource<> fails;
    auto vanishes = std::make_unique<TaskSource<>>();
    Task<PlanedActionResult> failing =
        routes->addPlanActionLastAsync("fails", [&] { return fails.task(); });
    routes->addPlanActionLastAsync("vanishes", [&] { return vanishes->task(); });
    // A lock waits in the queue like an action: it stands behind vanishes and holds up gift.
    auto lock = routes->block(scene, "flight");
    routes->addPlanActionLastAsync("gift", run("gift"));
    // The running action is listed apart, and the numbering starts with the first one waiting.
    EXPECT_EQ(routes->getDebugInfo(),
              "\nCurrent Planed Action: fails\n\n0: vanishes\n1: flight\n2: gift\n");

    fails.fail(std::make_exception_ptr(std::runtime_error("no way")));
    play(0.1f);
    EXPECT_TRUE(log.has("no way"));
    // A failure is logged, but whoever planned the action still gets Finished and no exception.
    EXPECT_EQ(failing.result(), PlanedActionResult::Finished);
    EXPECT_FALSE(routes->isPlanned("fails"));

    // The action has begun by now, as it must, because its lambda dereferences this pointer. With
    // the source gone its task can't complete any more, and yet the queue moves on to flight.
    vanishes = nullptr;
    play(1);
    EXPECT_TRUE(routes->isPlanned("flight"));
    EXPECT_EQ(ran, "");
    // Until this call flight has the turn, and gift waits even though no action is running.
    lock->unlock();
    play(0.5f);
    EXPECT_EQ(ran, "gift");
    EXPECT_FALSE(routes->isRouteBlocked.value());
    EXPECT_EQ(routes->getDebugInfo(),
              "Current Planed Action - null \nPlaned Action list - empty \n");
}

TEST_F(RoutesLockerTest, WhatIsCalledOffAnswersWithoutItsTurn) {
    TaskSource<> greeting;
    Cancellation cancellation;
    routes->addPlanActionLastAsync("greeting", [&] { return greeting.task(); });
    Task<PlanedActionResult> gift =
        routes->addPlanActionLastAsync("gift", run("gift"), cancellation);
    Task<PlanedActionResult> news = routes->addPlanActionLastAsync("news", run("news"));
    Task<bool> free = routes->waitForUnblockPlanetList();

    cancellation.cancel();
    play(0.1f);
    // The answer comes while greeting still runs, and news keeps its place.
    EXPECT_EQ(gift.result(), PlanedActionResult::CancellationRequested);
    EXPECT_TRUE(news.isRunning());

    // The end of the scene calls off what still waits, and the wait for an empty queue answers
    // false.
    scene.unsubscribeAll();
    play(0.1f);
    EXPECT_EQ(news.result(), PlanedActionResult::CancellationRequested);
    EXPECT_FALSE(free.result());
    // The action that was running may end after its scene; nothing is started after it.
    greeting.complete();
    play(0.1f);
    EXPECT_EQ(ran, "");
    EXPECT_FALSE(routes->isBlockedPlanedList());
}

TEST_F(RoutesLockerTest, IsBusyWithItsParentAndRunsItsOwnMeanwhile) {
    auto inner = std::make_shared<RoutesLocker>(routes);
    TaskSource<> greeting;
    routes->addPlanActionLastAsync("greeting", [&] { return greeting.task(); });
    // The parent's running action makes the inner locker report itself as blocked, but doesn't
    // hold up the inner queue.
    inner->addPlanActionLastAsync("hint", run("hint"));
    play(0.1f);
    EXPECT_EQ(ran, "hint");
    EXPECT_TRUE(inner->isRouteBlocked.value());
    greeting.complete();
    play(0.1f);
    EXPECT_FALSE(inner->isRouteBlocked.value());
}

} // namespace
} // namespace bootstrap
