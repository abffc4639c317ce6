/*
 * Drives single loading steps and weighted lists of them and records what they report. start()
 * hands a task to the executor, collects the percents and counts the finishes, so a test can check
 * values, order and that finishing happens once. reporting() makes a step with known percents and
 * listOf() joins steps by weight. Where the time budget of a frame matters, a controlled stopwatch
 * makes the number of steps per frame repeatable.
 */
#include "framework/loading/loading_task.h"

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "framework/loading/loading_task_list.h"
#include "framework/loading/loading_timer.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace framework {
namespace {

using testing::Each;
using testing::ElementsAre;

class LoadingTaskTest : public EngineTest {
public:
    void start(const LoadingTaskPtr& task) {
        LoadingTaskExecutor::execute(
            task, [this](int percents) { reported.push_back(percents); }, [this] { ++finished; });
    }
    // A step that reports what it is given and finishes at once.
    static LoadingTaskPtr reporting(std::vector<int> percents) {
        return LoadingTaskSimple::create([percents](CallbackPercents report, CallbackVoid done) {
            for (int part : percents) {
                report(part);
            }
            done();
        });
    }
    static std::shared_ptr<LoadingTaskList>
    listOf(const std::vector<std::pair<LoadingTaskPtr, int>>& steps) {
        auto list = std::make_shared<LoadingTaskList>();
        for (const auto& [step, weight] : steps) {
            list->addTask(step, weight);
        }
        return list;
    }

    std::vector<int> reported;
    int finished = 0;
};

TEST_F(LoadingTaskTest, ASimpleStepFinishesOnce) {
    std::vector<CallbackVoid> kept;
    start(LoadingTaskSimple::create([&](CallbackVoid done) { kept.push_back(done); }));
    EXPECT_EQ(finished, 0);
    // The first call finishes the step and the second has to be ignored.
    kept[0]();
    kept[0]();
    EXPECT_EQ(finished, 1);
}

TEST_F(LoadingTaskTest, AStepWithoutABodyFinishesAtOnce) {
    start(LoadingTaskSimple::create(LoadingTaskSimple::TaskDelegate()));
    start(LoadingTaskAsync::create(LoadingTaskAsync::Task()));
    start(LoadingTaskAsync::create(LoadingTaskAsync::TaskPercents()));
    EXPECT_EQ(finished, 3);
}

TEST_F(LoadingTaskTest, ACoroutineKeepsItsCapturesAndEndsWithItsComponent) {
    class Host final : public Component {};
    auto& host = Object::create("host").add<Host>();
    std::vector<std::string> steps;
    for (Component* at : {static_cast<Component*>(nullptr), static_cast<Component*>(&host)}) {
        // The body is a temporary, yet the coroutine reads name two frames later, so the lambda
        // has to be kept alive that long.
        start(LoadingTaskCoroutineSimple::create(
            [&steps, name = std::string("a captured text that is too long to lie in place")](
                CallbackPercents percents) -> Task<> {
                percents(5);
                co_await nextFrame();
                co_await nextFrame();
                steps.push_back(name);
            },
            at));
    }
    step();
    // The run bound to host stops here without a 100 or a finish; the one without a component goes
    // on. Hence two 5s, one 100 and one finish.
    host.object().destroy();
    step();
    step();
    EXPECT_THAT(steps, ElementsAre("a captured text that is too long to lie in place"));
    EXPECT_THAT(reported, ElementsAre(5, 5, 100));
    EXPECT_EQ(finished, 1);
}

TEST_F(LoadingTaskTest, AWaitReportsTruncatedPercents) {
    start(std::make_shared<WaitLoadingTask>(0.3f));
    // 0.125 of 0.3 is 41.6 percent and 0.25 is 83.3, both cut down; the third frame passes 0.3 and
    // gives 100.
    for (int frame = 0; frame < 3; ++frame) {
        step(0.125f);
    }
    EXPECT_THAT(reported, ElementsAre(0, 41, 83, 100));
    EXPECT_EQ(finished, 1);
    // A wait of 0 finishes within start(), without a frame.
    start(std::make_shared<WaitLoadingTask>(0));
    EXPECT_EQ(finished, 2);
}

TEST_F(LoadingTaskTest, AListMapsThePercentsOfItsStepsThroughTheirWeights) {
    auto sync = [] { return LoadingTaskSimple::createSync([] {}); };
    struct Case {
        std::string name;
        LoadingTaskPtr task;
        std::vector<int> reported;
    };
    // A step's percent is scaled by its weight and added to the weights before it: 33 of weight 30
    // after 20 gives 29.9, shown as 30. Halves go to the even number, so 4.5 becomes 4. Sums
    // aren't capped: six steps of 17 reach 102 before the closing 100. Side by side, both count
    // equally: 41 gives 20, the first finish 50, and 60 in the other 80.
    for (const Case& c : std::initializer_list<Case>{
             {"weights",
              listOf({{reporting({50}), 20}, {reporting({33}), 30}, {sync(), 50}}),
              {10, 20, 20, 30, 50, 50, 100, 100}},
             {"halves to even", listOf({{reporting({50}), 9}}), {4, 9, 9, 100}},
             {"a repeated value", listOf({{reporting({10, 10, 10}), 50}}), {5, 50, 50, 100}},
             {"too little weight", listOf({{sync(), 20}, {sync(), 20}}), {20, 40, 100}},
             {"too much weight",
              LoadingTaskList::createFromSyncMethods(std::vector<CallbackVoid>(6, [] {})),
              {17, 34, 51, 68, 85, 102, 100}},
             {"nested",
              listOf({{listOf({{sync(), 50}, {sync(), 50}}), 10}, {sync(), 90}}),
              {5, 10, 10, 100, 100}},
             {"nothing", listOf({}), {100}},
             {"an empty sequence", LoadingTaskList::createFromList({}), {}},
             {"side by side",
              std::make_shared<LoadingTaskParallel>(reporting({41}), reporting({60})),
              {20, 50, 80, 100, 100}},
         }) {
        SCOPED_TRACE(c.name);
        reported.clear();
        finished = 0;
        start(c.task);
        EXPECT_EQ(reported, c.reported);
        EXPECT_EQ(finished, 1);
    }
}

TEST_F(LoadingTaskTest, AFinishedListLetsGoOfItsCallbacks) {
    auto kept = std::make_shared<int>();
    std::weak_ptr<int> seen = kept;
    auto list = listOf({{reporting({50}), 100}});
    // The list itself is still held here, so the callbacks can only be gone because finishing
    // cleared them.
    list->start([kept](int) {}, [kept = std::move(kept)] {});
    EXPECT_TRUE(seen.expired());
}

TEST_F(LoadingTaskTest, StepsShareTheBudgetOfAFrame) {
    // The stopwatch moves by a fixed amount, so the budget is spent after four steps on any
    // machine, and ten steps fall into frames as 4, 4 and 2.
    clock.setStopwatchStep(0.011);
    std::vector<int> stepsInFrame(1);
    start(LoadingTaskList::createFromSyncMethods(
        std::vector<CallbackVoid>(10, [&] { ++stepsInFrame.back(); })));
    while (finished == 0 && stepsInFrame.size() < 100) {
        stepsInFrame.push_back(0);
        step();
    }
    EXPECT_THAT(stepsInFrame, ElementsAre(4, 4, 2));
}

TEST_F(LoadingTaskTest, ALongListOfQuickStepsDoesNotNestItsCalls) {
    // So small an amount leaves the budget unspent, and the whole list runs inside start(). If
    // each finish called the next step from within, 100,000 steps would nest that deep and could
    // exhaust the stack.
    clock.setStopwatchStep(1e-9);
    std::vector<LoadingTaskPtr> steps(100'000, nullptr);
    for (LoadingTaskPtr& step : steps) {
        step = reporting({});
    }
    start(LoadingTaskList::createFromList(steps));
    EXPECT_EQ(finished, 1);
}

TEST_F(LoadingTaskTest, TellsWhichStepAListWaitsForTooLong) {
    LogCapture log;
    CallbackVoid finish;
    start(listOf({{std::make_shared<WaitLoadingTask>(20), 10},
                  {LoadingTaskSimple::create([&](CallbackVoid done) { finish = done; }), 10},
                  {std::make_shared<WaitLoadingTask>(20), 80}}));
    // The first wait takes 20 of these 49 seconds, so step 2 has waited about 29 and isn't
    // reported yet; two more bring it past the limit. The time counts per step, not for the list.
    play(49);
    EXPECT_EQ(log.count("Loading still waits"), 0);
    play(2);
    EXPECT_TRUE(log.has("Loading still waits for step 2 of 3, a framework::LoadingTaskSimple"));
    finish();
    play(40);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(log.count("Loading still waits"), 1);
}

TEST_F(LoadingTaskTest, ARoutineWaitsOnlyWhenTheBudgetIsSpent) {
    clock.setStopwatchStep(0.011);
    int parts = 0;
    auto work = [](int& done) -> Task<> {
        for (; done < 6; ++done) {
            co_await LoadingTimer::makeAPause();
        }
    };
    // The call runs straight on through pauses that don't suspend, and stops at the first one that
    // finds the budget spent, with 3 parts done.
    Task<> working = work(parts);
    EXPECT_EQ(parts, 3);
    step();
    EXPECT_TRUE(working.isDone());
}

TEST_F(LoadingTaskTest, LoadsTemplatesAndGoesOnWhenOneIsMissing) {
    LogCapture log;
    platform().resources->replace("layouts/Barn.json", "{}");
    // Mill has no layout: it is logged and skipped, and Barn is still created as a root object.
    start(LoadPrefabFromFile::createLoadMultiple({"Mill", "Barn"}));
    for (int frame = 0; frame < 5; ++frame) {
        settle();
    }
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(log.has("Can't load Mill"));
    ASSERT_FALSE(Object::roots().empty());
    EXPECT_EQ(Object::roots().back()->name(), "Barn");
}

} // namespace
} // namespace framework
