#pragma once

#include "engine/frame/task.h"
#include "framework/signals/callbacks.h"

#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

// Loading as a tree: a task does its own work, then its children run after one another, side by
// side or in the background. A branch can tell others that it got somewhere:
//
//     LoadingRequirement prices("prices");
//     LoadingTaskV2::create("shop", {
//         LoadingTaskV2::forkTask(LoadingTaskV2::create("prices", {
//             LoadingTaskV2::create("download", downloadPrices), LoadingTaskV2::finish(prices)})),
//         LoadingTaskV2::create("pictures", loadPictures),
//         LoadingTaskV2::waitFor(prices)});
//
// LoadingTaskRunner runs a tree, by itself or as a step of a LoadingTaskList.

namespace framework {

// A point that one task reaches and others wait for. Two with the same name are different.
class LoadingRequirement {
public:
    explicit LoadingRequirement(std::string name)
        : name_(std::make_shared<const std::string>(std::move(name))) {}
    const std::string& name() const { return *name_; }
    friend bool operator==(const LoadingRequirement&, const LoadingRequirement&) = default;

private:
    std::shared_ptr<const std::string> name_;
};

// What a running task tells the runner, and asks of it.
class ILoadingTaskContext {
public:
    virtual ~ILoadingTaskContext() = default;
    // The task's own progress from 0 to 1. It may also go back.
    virtual void setProgress(float progress) = 0;
    virtual void markAsDone(const LoadingRequirement& requirement) = 0;
    virtual bool isDone(const LoadingRequirement& requirement) const = 0;
};
using LoadingContextPtr = std::shared_ptr<ILoadingTaskContext>;

// How the parent treats a child.
enum class LoadingTaskExecutionMode {
    Sequential, // waits for it before the next one
    Parallel,   // waits for it after the last one
    Fork        // leaves it to the runner, which waits for it at the very end
};

struct ChildLoadingTaskV2 {
    LoadingTaskV2Ptr childTask;
    float taskPercents; // its part of the parent's progress, of 1
};

class ILoadingTaskV2 : public std::enable_shared_from_this<ILoadingTaskV2> {
public:
    virtual ~ILoadingTaskV2() = default;
    virtual std::string taskId() const = 0;
    virtual Task<> execute(LoadingContextPtr context) = 0;
    virtual LoadingTaskExecutionMode mode() const { return LoadingTaskExecutionMode::Sequential; }
    // Asked for after `execute`.
    virtual std::vector<ChildLoadingTaskV2> getChildTasks() const { return {}; }
};

class LoadingTaskListV2 final : public ILoadingTaskV2 {
public:
    explicit LoadingTaskListV2(std::string taskId) : taskId_(std::move(taskId)) {}
    void addTask(LoadingTaskV2Ptr task, float weight = 1);

    std::string taskId() const override { return taskId_; }
    Task<> execute(LoadingContextPtr) override { return {}; }
    std::vector<ChildLoadingTaskV2> getChildTasks() const override;

private:
    std::string taskId_;
    std::vector<ChildLoadingTaskV2> tasks_; // with their weights
};

struct LoadingTaskV2 {
    using Tasks = std::vector<LoadingTaskV2Ptr>;

    // The body is a function or coroutine without arguments or with a LoadingContextPtr, or a
    // function that takes a CallbackVoid and calls it when the work is done.
    template <class Body> static LoadingTaskV2Ptr create(std::string taskId, Body body);
    // One after another, with equal parts of the progress.
    static LoadingTaskV2Ptr create(std::string taskId, Tasks tasks);
    static LoadingTaskV2Ptr empty();
    static LoadingTaskV2Ptr createSkipFrame();

    // Made only when its turn comes.
    static LoadingTaskV2Ptr createDelayed(std::function<LoadingTaskV2Ptr()> creator);
    static LoadingTaskV2Ptr
    createDelayed(std::function<LoadingTaskV2Ptr(LoadingContextPtr)> creator);

    static LoadingTaskV2Ptr makeParallel(LoadingTaskV2Ptr task);
    static LoadingTaskV2Ptr makeParallel(const Tasks& tasks);
    static LoadingTaskV2Ptr forkTask(LoadingTaskV2Ptr task);

    static LoadingTaskV2Ptr finish(LoadingRequirement requirement);
    static LoadingTaskV2Ptr finish(const std::vector<LoadingRequirement>& requirements);
    static LoadingTaskV2Ptr waitFor(LoadingRequirement requirement);
    static LoadingTaskV2Ptr waitFor(const std::vector<LoadingRequirement>& requirements);
    // Reached whenever no forked task of the same runner is running.
    static const LoadingRequirement& forkedTasksFinished();

private:
    using Work = std::function<Task<>(LoadingContextPtr)>;
    static LoadingTaskV2Ptr createWork(std::string taskId, Work work);
};

template <class Body> LoadingTaskV2Ptr LoadingTaskV2::create(std::string taskId, Body body) {
    if constexpr (std::is_invocable_v<Body&, CallbackVoid>) {
        return createWork(std::move(taskId), [body = std::move(body)](LoadingContextPtr) mutable {
            TaskSource<> called;
            body([called] { called.complete(); });
            return called.task();
        });
    } else if constexpr (std::is_invocable_v<Body&>) {
        return create(std::move(taskId),
                      [body = std::move(body)](LoadingContextPtr) mutable { return body(); });
    } else if constexpr (std::is_void_v<std::invoke_result_t<Body&, LoadingContextPtr>>) {
        return createWork(std::move(taskId),
                          [body = std::move(body)](LoadingContextPtr context) mutable -> Task<> {
                              body(context);
                              return {};
                          });
    } else {
        return createWork(std::move(taskId), std::move(body));
    }
}

} // namespace framework
