/*
 * Runs trees of loading tasks frame by frame and checks their order, progress, cancelling and
 * lifetime. run() builds a runner for a tree, subscribes to its percents, starts it and steps
 * until it is done or 100 frames have passed. Task bodies write into said and the subscription
 * into reported. The runner stays in the fixture, where a running task can cancel it and a test
 * can read its trace afterwards.
 */
#include "framework/loading/loading_task_runner.h"

#include "engine/values/log.h"
#include "framework/loading/loading_task_list.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace framework {
namespace {

using testing::ElementsAre;

class LoadingTaskRunnerTest : public EngineTest {
public:
    // Frames that the tree took.
    int run(const LoadingTaskV2Ptr& tree) {
        runner = std::make_shared<LoadingTaskRunner>("test", tree);
        runner->onProgressPercents().subscribe(
            context, Delegate<int>([this](int percents) { reported.push_back(percents); }), true);
        Task<> running = runner->execute();
        int frames = 0;
        // The limit lets run() return from a tree that never finishes, as one test needs.
        for (; !running.isDone() && frames < 100; ++frames) {
            step();
        }
        return frames;
    }
    LoadingTaskV2Ptr says(std::string text, int frames = 0) {
        return LoadingTaskV2::create(text, [this, text, frames]() -> Task<> {
            said.push_back(text);
            for (int left = frames; left > 0; --left) {
                co_await nextFrame();
            }
            if (frames > 0) {
                said.push_back(text + " ends");
            }
        });
    }

    GlobalSubjectContext context;
    std::shared_ptr<LoadingTaskRunner> runner;
    std::vector<std::string> said;
    std::vector<int> reported;
};

TEST_F(LoadingTaskRunnerTest, SchedulesChildrenByTheirModes) {
    LoadingRequirement reached("reached");
    // Requirements are told apart by identity: this one shares the name, but finishing reached
    // doesn't fulfil it.
    LoadingRequirement sameName("reached");
    using T = LoadingTaskV2;
    // The branch with fork goes on in the background for three frames, while a and b start
    // together and end after one and two. Then c begins. The branch fulfils reached once fork has
    // ended, which together with the end of c lets d run; last also waits for after, the remaining
    // part of the branch.
    run(T::create("root", {T::forkTask(T::create(
                               "branch", {says("fork", 3), T::finish(reached), says("after", 3)})),
                           T::makeParallel({says("a", 1), says("b", 2)}), says("c", 1),
                           T::waitFor(reached), says("d"), T::waitFor(T::forkedTasksFinished()),
                           T::create("last", [&](LoadingContextPtr asked) {
                               said.push_back(asked->isDone(sameName) ? "confused" : "last");
                           })}));
    EXPECT_THAT(said, ElementsAre("fork", "a", "b", "a ends", "b ends", "c", "fork ends", "after",
                                  "c ends", "d", "after ends", "last"));
}

TEST_F(LoadingTaskRunnerTest, AddsProgressByShares) {
    auto list = std::make_shared<LoadingTaskListV2>("list");
    list->addTask(LoadingTaskV2::create("back and forth",
                                        [](LoadingContextPtr task) {
                                            // The shares 1 and 3 make this task worth 25 percent:
                                            // 0.8 gives 20, 0.4 goes back to 10, -1 is held at 0
                                            // and 2 at 25. The two empty halves of the other task
                                            // then add 37.5 each, shown as 62 and 100.
                                            task->setProgress(0.8f);
                                            task->setProgress(0.4f);
                                            task->setProgress(-1);
                                            task->setProgress(2);
                                        }),
                  1);
    list->addTask(
        LoadingTaskV2::createDelayed([] {
            return LoadingTaskV2::create("two", {LoadingTaskV2::empty(), LoadingTaskV2::empty()});
        }),
        3);
    run(list);
    EXPECT_THAT(reported, ElementsAre(20, 10, 0, 25, 62, 100));
}

TEST_F(LoadingTaskRunnerTest, AFailingTaskStopsNobodyElse) {
    LogCapture log;
    // A body that throws and a delayed task that turns out null are both logged and passed over,
    // so next still runs.
    run(LoadingTaskV2::create(
        "root", {LoadingTaskV2::create("broken", [] { throw std::runtime_error("broken task"); }),
                 LoadingTaskV2::createDelayed([] { return LoadingTaskV2Ptr(); }), says("next")}));
    EXPECT_THAT(said, ElementsAre("next"));
    EXPECT_TRUE(log.has("broken task"));
    EXPECT_TRUE(log.has("childTask is null"));
}

TEST_F(LoadingTaskRunnerTest, CancellingLeavesOutWhatHasNotBegun) {
    // The body reads runner only when it runs, after run() has set it.
    run(LoadingTaskV2::create(
        "root", {says("first", 1), LoadingTaskV2::create("cancel", [this] { runner->cancel(); }),
                 says("second")}));
    EXPECT_THAT(said, ElementsAre("first", "first ends"));
    EXPECT_THROW(runner->execute().check(), std::logic_error);
}

TEST_F(LoadingTaskRunnerTest, WritesDownWhenEachTaskRan) {
    // Fixes the date in the trace at the start of 1970; the pattern leaves the durations open.
    clock.setUtcMilliseconds(0);
    run(LoadingTaskV2::forkTask(says("work", 2)));
    std::string trace = runner->mainTrace().toStringTrace();
    EXPECT_THAT(trace,
                testing::MatchesRegex(" \\(0ms-[0-9]+ms/F0-F[0-9]\\) test-1970-01-01 00:00:00 "
                                      "\\[F[0-9]/[0-9]+ms/0%-100%\\]\n"
                                      "  \\|- .* \\*\\*\\* Fork/work .*\n"
                                      "  \\|- .* work \\[F2/.*/0%-100%\\]\n"));
}

TEST_F(LoadingTaskRunnerTest, BothKindsOfStepsContainEachOther) {
    auto steps = std::make_shared<LoadingTaskList>();
    // A tree inside a list inside a tree: the weights 40 and 60 come through as 40 and 100
    // percent.
    steps->addTask(LoadingTasksExtensions::toV1(says("tree", 1)), 40);
    steps->addTask(LoadingTaskSimple::createSync([this] { said.push_back("sync"); }), 60);
    run(LoadingTasksExtensions::toV2(steps, "steps"));
    EXPECT_THAT(said, ElementsAre("tree", "tree ends", "sync"));
    EXPECT_THAT(reported, ElementsAre(40, 100));

    run(LoadingTasksExtensions::toV2(
        LoadingTaskSimple::createSync([this] { said.push_back("in place"); }), "one"));
    EXPECT_EQ(said.back(), "in place");
}

// The leak sanitizer watches this one.
TEST_F(LoadingTaskRunnerTest, AStepThatNeverEndsGoesWithWhoeverCouldEndIt) {
    CallbackVoid kept;
    auto steps = std::make_shared<LoadingTaskList>();
    steps->addTask(LoadingTaskSimple::create([&](CallbackVoid done) { kept = done; }), 100);
    // Moved in so that the test holds no reference of its own to the steps. The run ends at the
    // frame limit.
    run(LoadingTasksExtensions::toV2(std::move(steps), "steps"));
    std::weak_ptr<LoadingTaskRunner> seen = runner;
    runner = nullptr;
    // The callback of the unfinished step still keeps the runner alive; dropping it releases the
    // whole chain.
    EXPECT_FALSE(seen.expired());
    kept = {};
    EXPECT_TRUE(seen.expired());
}

} // namespace
} // namespace framework
