/*
 * Runs a tree of V2 tasks, keeps a trace of when they ran, and converts steps between the V1 and
 * V2 forms. `executeTask` pauses, executes one task and then calls itself for the children,
 * handing each a part of its own share of the progress. Contexts feed changes of progress and
 * completed requirements into the runner they share. `execute` may be called once per runner; it
 * awaits the tree first and the forked branches after it.
 */
#include "framework/loading/loading_task_runner.h"

#include "engine/frame/clock.h"
#include "engine/values/log.h"
#include "framework/loading/loading_timer.h"
#include "framework/time/time_utils.h"

#include <algorithm>
#include <cmath>
#include <exception>
#include <stdexcept>
#include <utility>

#include <fmt/format.h>

namespace framework {

namespace {

constexpr std::int64_t REPORT_PAUSE = 100;

// Lets a V1 step run as a V2 task. The step is moved out on execution, so a wrapper can be
// executed only once.
class V1MigrationLoadingTask final : public ILoadingTaskV2 {
public:
    V1MigrationLoadingTask(LoadingTaskPtr mainTask, std::string taskId)
        : mainTask_(std::move(mainTask)), taskId_(std::move(taskId)) {}

    std::string taskId() const override { return taskId_; }
    Task<> execute(LoadingContextPtr context) override {
        // From now on it lives by itself: what it calls back leads to the runner, and so to this.
        LoadingTaskPtr task = std::move(mainTask_);
        task->prepare();
        if (!task->isAsync()) {
            task->startSync();
            return {};
        }
        TaskSource<> done;
        task->start(LoadingTasksExtensions::getPercentsCallback(std::move(context)),
                    [done] { done.complete(); });
        return done.task();
    }

private:
    LoadingTaskPtr mainTask_;
    std::string taskId_;
};

} // namespace

std::string LoadingTaskTrace::toStringTrace(const std::string& indent) const {
    std::string text =
        fmt::format("{} ({}ms-{}ms/F{}-F{}) {} [F{}/{}ms/{}%-{}%]\n", indent, start.milliseconds,
                    end.milliseconds, start.frame, end.frame, taskId, end.frame - start.frame,
                    end.milliseconds - start.milliseconds, start.percents, end.percents);
    for (const LoadingTaskTrace& child : childTasks) {
        text += child.toStringTrace(indent + "  |-");
    }
    return text;
}

// What one task has added to the whole so far.
class LoadingTaskRunner::Context final : public ILoadingTaskContext {
public:
    Context(std::shared_ptr<LoadingTaskRunner> runner, float share)
        : runner_(std::move(runner)), share_(share) {}

    // Callers give the task's whole progress, and only the difference is passed on: with a share
    // of 0.5, a progress of 0.4 adds 0.2 and a later 0.6 adds 0.1. A lower value takes some back.
    void setProgress(float progress) override {
        float added = std::clamp(progress, 0.0f, 1.0f) * share_;
        runner_->addProgress(added - std::exchange(previous_, added));
    }
    void markAsDone(const LoadingRequirement& requirement) override {
        runner_->completedRequirements_.push_back(requirement);
    }
    bool isDone(const LoadingRequirement& requirement) const override {
        // This one is answered from the counter instead of the list, so it also holds before the
        // first fork and stops holding when another begins.
        if (requirement == LoadingTaskV2::forkedTasksFinished()) {
            return runner_->forkedTasksRunning_ == 0;
        }
        return std::ranges::count(runner_->completedRequirements_, requirement) > 0;
    }

private:
    std::shared_ptr<LoadingTaskRunner> runner_;
    float share_;
    float previous_ = 0;
};

LoadingTaskRunner::LoadingTaskRunner(const std::string& loadingName, LoadingTaskV2Ptr mainTask)
    : mainTask_(std::move(mainTask)), startTime_(gameClock().stopwatch()) {
    mainTrace_.taskId =
        loadingName + "-" + TimeUtilsMS::getDateAndTimeString(TimeUtilsMS::DeviceNow());
}

LoadingTaskTrace::Moment LoadingTaskRunner::now() const {
    return {static_cast<std::int64_t>((gameClock().stopwatch() - startTime_) * 1000),
            gameClock().frameNumber(), onProgressPercents_.value()};
}

void LoadingTaskRunner::addProgress(float change) {
    float total = onProgress_.value() + change;
    onProgress_.setValue(total);
    onProgressPercents_.setValue(static_cast<std::int32_t>(std::nearbyint(total * 100)));
}

Task<> LoadingTaskRunner::run(LoadingTaskV2Ptr mainTask) {
    return std::make_shared<LoadingTaskRunner>(mainTask->taskId(), mainTask)->execute();
}

Task<> LoadingTaskRunner::execute() {
    if (std::exchange(isExecuted_, true)) {
        throw std::logic_error("The task was already executed");
    }
    // Set again after the constructor, so that the time between making and executing the runner
    // stays out of the trace.
    startTime_ = gameClock().stopwatch();
    mainTrace_.start = now();
    Task<> tree = executeTask(1, &mainTrace_, mainTask_);
    co_await tree;
    // Parents do not wait for their forks, so these are awaited here before the end is taken.
    Task<> forks = all(forkedTasks_);
    co_await forks;
    mainTrace_.end = now();
}

Task<> LoadingTaskRunner::executeTask(float share, LoadingTaskTrace* parentTrace,
                                      LoadingTaskV2Ptr task) {
    // Checked before the trace is made: after a cancel, a task reached here leaves no entry, and
    // its children are not visited.
    if (canceled_) {
        co_return;
    }
    LoadingTaskTrace pause{"LoadingTimer.makeAPause", now()};
    co_await LoadingTimer::makeAPause();
    pause.end = now();
    if (pause.end.milliseconds - pause.start.milliseconds > REPORT_PAUSE) {
        parentTrace->childTasks.push_back(pause);
    }
    LoadingTaskTrace& trace = parentTrace->childTasks.emplace_back();
    trace.taskId = task->taskId();
    trace.start = now();
    try {
        Task<> working = task->execute(std::make_shared<Context>(shared_from_this(), share));
        co_await working;
    } catch (...) {
        // A failure stays with this task: its children still run and its parent goes on.
        logFailure(std::current_exception());
    }
    trace.taskId = task->taskId();

    std::vector<Task<>> parallel;
    for (const ChildLoadingTaskV2& child : task->getChildTasks()) {
        LoadingTaskExecutionMode mode = child.childTask->mode();
        bool isForked = mode == LoadingTaskExecutionMode::Fork;
        // Shares multiply down the tree: 0.5 here and 0.4 for the child make 0.2 of the whole. A
        // fork can outlast its parent, so it is traced under the root.
        Task<> running = executeTask(share * child.taskPercents, isForked ? &mainTrace_ : &trace,
                                     child.childTask);
        if (isForked) {
            forkedTasks_.push_back(followFork(running));
        } else if (mode == LoadingTaskExecutionMode::Parallel) {
            parallel.push_back(running);
        } else {
            // This holds up the next child, while parallel ones are collected and awaited after
            // the loop.
            co_await running;
        }
    }
    Task<> rest = all(std::move(parallel));
    co_await rest;
    trace.end = now();
}

Task<> LoadingTaskRunner::followFork(Task<> branch) {
    ++forkedTasksRunning_;
    co_await branch;
    --forkedTasksRunning_;
}

LoadingTaskPtr LoadingTasksExtensions::toV1(LoadingTaskV2Ptr task) {
    // The routine takes no percents, so the V1 side gets just the final 100 from
    // `LoadingTaskCoroutine`. The runner is made inside the routine, because one runner can
    // execute only once.
    return LoadingTaskCoroutineSimple::create([task = std::move(task)] {
        return std::make_shared<LoadingTaskRunner>("V1.Wrap." + task->taskId(), task)->execute();
    });
}

LoadingTaskV2Ptr LoadingTasksExtensions::toV2(LoadingTaskPtr step, std::string taskId) {
    return std::make_shared<V1MigrationLoadingTask>(std::move(step), std::move(taskId));
}

CallbackPercents LoadingTasksExtensions::getPercentsCallback(LoadingContextPtr context) {
    return [context = std::move(context)](std::int32_t percents) {
        context->setProgress(static_cast<float>(percents) * 0.01f);
    };
}

Task<> LoadingTasksExtensions::waitFor(LoadingContextPtr context, LoadingRequirement requirement) {
    // Asked again once a frame; a requirement that is met already costs no wait.
    while (!context->isDone(requirement)) {
        co_await nextFrame();
    }
}

} // namespace framework
