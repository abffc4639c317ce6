/*
 * Builds the nodes of a loading tree and leaves their running to whoever walks it: the walker
 * calls execute() first and then asks for getChildTasks(). Leaf work, lists, late creation and
 * waiting each have a node of their own, and the factory methods below combine these. A mode is
 * changed by a wrapper that answers mode() and forwards the rest, so the wrapped task stays as it
 * was. Requirements link the branches through the context, where one task marks a point and
 * another waits for it.
 */
#include "framework/loading/loading_task_v2.h"

#include "engine/values/enum_names.h"
#include "framework/loading/loading_task_runner.h"

#include <stdexcept>

namespace framework {

namespace {

// A leaf with a function for its work. Full progress is reported only after the work has ended
// without an exception, so the function need not report 1 itself.
class WorkTask final : public ILoadingTaskV2 {
public:
    WorkTask(std::string taskId, std::function<Task<>(LoadingContextPtr)> work)
        : taskId_(std::move(taskId)), work_(std::move(work)) {}

    std::string taskId() const override { return taskId_; }
    Task<> execute(LoadingContextPtr context) override {
        Task<> working = work_(context);
        co_await working;
        context->setProgress(1);
    }

private:
    std::string taskId_;
    std::function<Task<>(LoadingContextPtr)> work_;
};

// Stands in for the task that the creator returns: it runs that one's own work inside its
// execute() and then offers that one's children as its own. Before execute() there is no child, so
// getChildTasks() is empty and the name is a placeholder. The created task's mode() is not
// consulted; this node keeps the default, Sequential.
class DelayedLoadingTaskV2 final : public ILoadingTaskV2 {
public:
    explicit DelayedLoadingTaskV2(std::function<LoadingTaskV2Ptr(LoadingContextPtr)> creator)
        : creator_(std::move(creator)) {}

    std::string taskId() const override { return taskId_; }
    Task<> execute(LoadingContextPtr context) override {
        childTask_ = creator_(context);
        if (!childTask_) {
            throw std::runtime_error("childTask is null: " + taskId_);
        }
        Task<> working = childTask_->execute(context);
        co_await working;
        // Only work that ended well gets here, so a failed one keeps the placeholder name.
        taskId_ = childTask_->taskId();
    }
    std::vector<ChildLoadingTaskV2> getChildTasks() const override {
        return childTask_ ? childTask_->getChildTasks() : std::vector<ChildLoadingTaskV2>();
    }

private:
    std::string taskId_ = "[DelayedTask]";
    std::function<LoadingTaskV2Ptr(LoadingContextPtr)> creator_;
    LoadingTaskV2Ptr childTask_;
};

// The same task in another mode.
class Switcher final : public ILoadingTaskV2 {
public:
    Switcher(LoadingTaskV2Ptr mainTask, LoadingTaskExecutionMode mode)
        : mainTask_(std::move(mainTask)), mode_(mode) {}

    std::string taskId() const override { return mainTask_->taskId(); }
    Task<> execute(LoadingContextPtr context) override { return mainTask_->execute(context); }
    LoadingTaskExecutionMode mode() const override { return mode_; }
    std::vector<ChildLoadingTaskV2> getChildTasks() const override {
        return mainTask_->getChildTasks();
    }

private:
    LoadingTaskV2Ptr mainTask_;
    LoadingTaskExecutionMode mode_;
};

// A task in the usual mode that has it as its only child.
class ChangeLoadingTaskMode final : public ILoadingTaskV2 {
public:
    ChangeLoadingTaskMode(LoadingTaskV2Ptr task, LoadingTaskExecutionMode mode)
        : mainTask_(std::make_shared<Switcher>(std::move(task), mode)) {}

    std::string taskId() const override {
        return "*** " + std::string(enumName(mainTask_->mode())) + "/" + mainTask_->taskId();
    }
    Task<> execute(LoadingContextPtr) override { return {}; }
    std::vector<ChildLoadingTaskV2> getChildTasks() const override { return {{mainTask_, 1}}; }

private:
    LoadingTaskV2Ptr mainTask_;
};

class LoadingTaskRequirementTask final : public ILoadingTaskV2 {
public:
    explicit LoadingTaskRequirementTask(LoadingRequirement requirement)
        : requirement_(std::move(requirement)) {}

    std::string taskId() const override { return "+++ [WaitFor." + requirement_.name() + "]"; }
    Task<> execute(LoadingContextPtr context) override {
        return LoadingTasksExtensions::waitFor(std::move(context), requirement_);
    }

private:
    LoadingRequirement requirement_;
};

} // namespace

void LoadingTaskListV2::addTask(LoadingTaskV2Ptr task, float weight) {
    tasks_.push_back({std::move(task), weight});
}

// Turns weights into parts of 1: weights 1 and 3 give 0.25 and 0.75. The division is done on a
// copy, so tasks_ keeps the weights, and another call or a later addTask() still reckons from
// them. A total of zero leaves the weights undivided.
std::vector<ChildLoadingTaskV2> LoadingTaskListV2::getChildTasks() const {
    float total = 0;
    for (const ChildLoadingTaskV2& child : tasks_) {
        total += child.taskPercents;
    }
    std::vector<ChildLoadingTaskV2> children = tasks_;
    if (total > 0) {
        for (ChildLoadingTaskV2& child : children) {
            child.taskPercents /= total;
        }
    }
    return children;
}

LoadingTaskV2Ptr LoadingTaskV2::createWork(std::string taskId, Work work) {
    return std::make_shared<WorkTask>(std::move(taskId), std::move(work));
}

LoadingTaskV2Ptr LoadingTaskV2::create(std::string taskId, Tasks tasks) {
    auto list = std::make_shared<LoadingTaskListV2>(std::move(taskId));
    for (LoadingTaskV2Ptr& task : tasks) {
        // The default weight of 1 makes the parts equal: four tasks get 0.25 each.
        list->addTask(std::move(task));
    }
    return list;
}

LoadingTaskV2Ptr LoadingTaskV2::empty() {
    return create("empty", [] {});
}

LoadingTaskV2Ptr LoadingTaskV2::createSkipFrame() {
    return create("SkipFrame", []() -> Task<> { co_await nextFrame(); });
}

LoadingTaskV2Ptr LoadingTaskV2::createDelayed(std::function<LoadingTaskV2Ptr()> creator) {
    return createDelayed([creator = std::move(creator)](LoadingContextPtr) { return creator(); });
}

LoadingTaskV2Ptr
LoadingTaskV2::createDelayed(std::function<LoadingTaskV2Ptr(LoadingContextPtr)> creator) {
    return std::make_shared<DelayedLoadingTaskV2>(std::move(creator));
}

LoadingTaskV2Ptr LoadingTaskV2::makeParallel(LoadingTaskV2Ptr task) {
    return std::make_shared<Switcher>(std::move(task), LoadingTaskExecutionMode::Parallel);
}

// The list itself stays Sequential, so its parent goes on only after the whole group; side by side
// are just the tasks inside it.
LoadingTaskV2Ptr LoadingTaskV2::makeParallel(const Tasks& tasks) {
    Tasks parallel;
    for (const LoadingTaskV2Ptr& task : tasks) {
        parallel.push_back(makeParallel(task));
    }
    return create("[InParallel]", std::move(parallel));
}

LoadingTaskV2Ptr LoadingTaskV2::forkTask(LoadingTaskV2Ptr task) {
    return std::make_shared<ChangeLoadingTaskMode>(std::move(task), LoadingTaskExecutionMode::Fork);
}

LoadingTaskV2Ptr LoadingTaskV2::finish(LoadingRequirement requirement) {
    // The name is copied first, because the capture below moves the requirement away.
    std::string taskId = "[Finish." + requirement.name() + "]";
    return create(std::move(taskId),
                  [requirement = std::move(requirement)](LoadingContextPtr context) {
                      context->markAsDone(requirement);
                  });
}

LoadingTaskV2Ptr LoadingTaskV2::finish(const std::vector<LoadingRequirement>& requirements) {
    Tasks tasks;
    for (const LoadingRequirement& requirement : requirements) {
        tasks.push_back(makeParallel(finish(requirement)));
    }
    return create("[FinishAll]", std::move(tasks));
}

LoadingTaskV2Ptr LoadingTaskV2::waitFor(LoadingRequirement requirement) {
    return std::make_shared<LoadingTaskRequirementTask>(std::move(requirement));
}

// The waits run side by side, so the requirements may be reached in any order, and the last one
// ends the group.
LoadingTaskV2Ptr LoadingTaskV2::waitFor(const std::vector<LoadingRequirement>& requirements) {
    Tasks tasks;
    for (const LoadingRequirement& requirement : requirements) {
        tasks.push_back(makeParallel(waitFor(requirement)));
    }
    return create("[WaitForAll]", std::move(tasks));
}

// Equality goes by the shared name pointer and not by its text, so everyone has to use this one
// object or a copy of it; a new requirement with the same text would not match.
const LoadingRequirement& LoadingTaskV2::forkedTasksFinished() {
    static const LoadingRequirement requirement("LoadingTasks.forkedTasks");
    return requirement;
}

} // namespace framework
