#pragma once

#include "engine/frame/task.h"
#include "framework/signals/callbacks.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

// Loading steps: everything that happens behind a progress bar is built from them.
//
// A step is prepared once, then started once with two callbacks. It may report its progress from 0
// to 100 as often as it likes, and calls `done` once, at once or frames later. A step has no way to
// fail: one that never calls `done` holds up everything behind it. A running step lives as long as
// somebody is left who can call `done`.

namespace framework {

class LoadingTask : public std::enable_shared_from_this<LoadingTask> {
public:
    virtual ~LoadingTask() = default;

    // Called for all steps of a tree before the first of them starts.
    virtual void prepare() {}
    // Whether it must be run by `start`; other steps may also be run in place by `startSync`.
    virtual bool isAsync() const { return true; }
    virtual void start(CallbackPercents percents, CallbackVoid done) = 0;
    virtual void startSync();
};

// A step that a function brings to its end by a callback; further calls are ignored.
class LoadingTaskSimple final : public LoadingTask {
public:
    using TaskDelegate = std::function<void(CallbackPercents percents, CallbackVoid done)>;
    using TaskSimpleDelegate = std::function<void(CallbackVoid done)>;

    // `onPrepare` runs in `prepare`. Both may be empty.
    explicit LoadingTaskSimple(TaskDelegate body, CallbackVoid onPrepare = {});
    static LoadingTaskPtr create(TaskDelegate body);
    static LoadingTaskPtr create(TaskSimpleDelegate body);

    // These can be run in place and report no progress.
    static LoadingTaskPtr createSync(CallbackVoid action);
    static LoadingTaskPtr createEmpty() { return createSync({}); }

    void prepare() override;
    void start(CallbackPercents percents, CallbackVoid done) override;

private:
    TaskDelegate body_;
    CallbackVoid onPrepare_;
    bool isCallbackCalled_ = false;
};

// A step that lasts as long as a coroutine, which ends with a component or else with the driver.
class LoadingTaskCoroutine : public LoadingTask {
public:
    void start(CallbackPercents percents, CallbackVoid done) final;

protected:
    explicit LoadingTaskCoroutine(Component* executeAt = nullptr) : executeAt_(executeAt) {}

private:
    virtual Task<> taskCoroutine(CallbackPercents percents) = 0;
    Task<> run(CallbackPercents percents, CallbackVoid done);

    Ref<Component> executeAt_;
};

// The function may be a lambda that is itself a coroutine: its captures stay until the end.
class LoadingTaskCoroutineSimple final : public LoadingTaskCoroutine {
public:
    using PercentsRoutine = std::function<Task<>(CallbackPercents percents)>;
    using SimpleRoutine = std::function<Task<>()>;

    explicit LoadingTaskCoroutineSimple(PercentsRoutine routine, Component* executeAt = nullptr)
        : LoadingTaskCoroutine(executeAt), routine_(std::move(routine)) {}
    static LoadingTaskPtr create(PercentsRoutine routine, Component* executeAt = nullptr);
    static LoadingTaskPtr create(SimpleRoutine routine);
    static LoadingTaskPtr createSkipFrame();

private:
    Task<> taskCoroutine(CallbackPercents percents) override { return routine_(percents); }

    PercentsRoutine routine_;
};

// The same, but it reports no 100 of its own and depends on no component.
class LoadingTaskAsync final : public LoadingTask {
public:
    using TaskPercents = std::function<engine::Task<>(CallbackPercents percents)>;
    using Task = std::function<engine::Task<>()>;

    static LoadingTaskPtr create(TaskPercents task);
    static LoadingTaskPtr create(Task task);

    void start(CallbackPercents percents, CallbackVoid done) override;

private:
    engine::Task<> run(CallbackPercents percents, CallbackVoid done);

    TaskPercents task_;
};

// A step that is made only when its turn comes, by what is known then.
class LoadingTaskDelayed final : public LoadingTask {
public:
    using LoadingTaskCreator = std::function<LoadingTaskPtr()>;

    explicit LoadingTaskDelayed(LoadingTaskCreator creator) : creator_(std::move(creator)) {}
    void start(CallbackPercents percents, CallbackVoid done) override;

private:
    LoadingTaskCreator creator_;
};

// Waits so many seconds of game time.
class WaitLoadingTask final : public LoadingTask {
public:
    explicit WaitLoadingTask(float seconds) : wait_(seconds) {}
    void start(CallbackPercents percents, CallbackVoid done) override;

private:
    float wait_;
};

// Loads a template while frames go on, and puts a copy of it into the tree.
struct LoadPrefabFromFile {
    static LoadingTaskPtr createLoadPrefab(std::string name);
    static LoadingTaskPtr createLoadMultiple(const std::vector<std::string>& names);
};

} // namespace framework
