#pragma once

#include "framework/loading/loading_task.h"
#include "framework/loading/loading_task_v2.h"
#include "framework/signals/subjects.h"

#include <cstdint>
#include <list>
#include <memory>
#include <string>
#include <vector>

namespace framework {

// When a task ran, in milliseconds, frames and percents of the whole.
class LoadingTaskTrace {
public:
    struct Moment {
        std::int64_t milliseconds = 0;
        std::int64_t frame = 0;
        std::int32_t percents = 0;
    };

    std::string taskId;
    Moment start;
    Moment end;
    std::list<LoadingTaskTrace> childTasks; // running ones are pointed at

    // One line for each task, indented.
    std::string toStringTrace(const std::string& indent = {}) const;
};

// Runs one tree once. A task that fails is logged, and the rest goes on. Between two tasks it waits
// for the next frame when this one's budget is spent.
class LoadingTaskRunner final : public std::enable_shared_from_this<LoadingTaskRunner> {
public:
    LoadingTaskRunner(const std::string& loadingName, LoadingTaskV2Ptr mainTask);
    // For whoever shows no progress.
    static Task<> run(LoadingTaskV2Ptr mainTask);

    Task<> execute();
    // Tasks that haven't begun are left out.
    void cancel() { canceled_ = true; }

    IBehaviorSubjectReadonly<float>& onProgress() { return onProgress_; }
    IBehaviorSubjectReadonly<std::int32_t>& onProgressPercents() { return onProgressPercents_; }
    const LoadingTaskTrace& mainTrace() const { return mainTrace_; }

private:
    class Context;

    Task<> executeTask(float share, LoadingTaskTrace* parentTrace, LoadingTaskV2Ptr task);
    Task<> followFork(Task<> branch);
    void addProgress(float change);
    LoadingTaskTrace::Moment now() const;

    LoadingTaskV2Ptr mainTask_;
    BehaviorSubject<float> onProgress_{0};
    BehaviorSubject<std::int32_t> onProgressPercents_{0};
    LoadingTaskTrace mainTrace_;
    std::vector<LoadingRequirement> completedRequirements_;
    std::vector<Task<>> forkedTasks_;
    int forkedTasksRunning_ = 0;
    double startTime_;
    bool isExecuted_ = false;
    bool canceled_ = false;
};

// Between the two kinds of loading steps.
struct LoadingTasksExtensions {
    // Reports nothing before its final 100.
    static LoadingTaskPtr toV1(LoadingTaskV2Ptr task);
    static LoadingTaskV2Ptr toV2(LoadingTaskPtr step, std::string taskId);

    static CallbackPercents getPercentsCallback(LoadingContextPtr context);
    static Task<> waitFor(LoadingContextPtr context, LoadingRequirement requirement);
};

} // namespace framework
