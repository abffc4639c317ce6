#pragma once

#include "framework/loading/loading_task.h"

#include <cstddef>
#include <cstdint>
#include <deque>
#include <string>
#include <vector>

// Steps made of steps, and how they are run.

namespace framework {

// Runs its steps one after another, as many in a frame as the loading budget allows. A step's
// weight is its share of the bar in percent: the list reports the weights of what is finished plus
// the running step's share, and 100 at the end whatever the weights come to.
class LoadingTaskList final : public LoadingTask {
public:
    void addTask(LoadingTaskPtr task, std::int32_t weight);

    void prepare() override;
    void start(CallbackPercents percents, CallbackVoid done) override;
    void startSync() override;

    // All steps weigh the same.
    static LoadingTaskPtr createFromList(const std::vector<LoadingTaskPtr>& steps);
    static LoadingTaskPtr createFromSyncMethods(const std::vector<CallbackVoid>& actions);

    // Maps 0 to 100 onto a part of another progress.
    static CallbackPercents createModifiedPercent(CallbackPercents percents, std::int32_t min,
                                                  std::int32_t max);

private:
    struct Holder {
        LoadingTaskPtr task;
        std::int32_t weight;
    };

    void processPending();
    void processNext();
    void tellIfStuck(std::string place);
    void onFinished(std::int32_t weight);

    std::deque<Holder> pendingTasks_;
    std::int32_t finishedPercents_ = 0;
    std::size_t finishedSteps_ = 0;
    CallbackPercents percents_;
    CallbackVoid done_;
    bool isProcessing_ = false;
    bool mustProcess_ = false;
};

// Runs two steps side by side and reports the mean of their progress.
class LoadingTaskParallel final : public LoadingTask {
public:
    LoadingTaskParallel(LoadingTaskPtr a, LoadingTaskPtr b);
    void prepare() override;
    void start(CallbackPercents percents, CallbackVoid done) override;

private:
    struct Progress;

    LoadingTaskPtr taskA_;
    LoadingTaskPtr taskB_;
};

// Prepares and starts a whole tree of steps.
struct LoadingTaskExecutor {
    static void execute(const LoadingTaskPtr& task, CallbackPercents percents, CallbackVoid done);
    static void execute(const LoadingTaskPtr& task, CallbackVoid done);
    static void execute(const LoadingTaskPtr& task);
};

} // namespace framework
