/*
 * Implements the basic loading steps: a function run in place, one that ends by a callback, a
 * coroutine, a step made late and a timed wait. They answer through the callbacks passed to
 * `start`; the coroutine kinds await their routine and call `done` after it. The simpler overloads
 * of `create` wrap their function into the fuller form, so only that form has to be run.
 */
#include "framework/loading/loading_task.h"

#include "engine/frame/clock.h"
#include "framework/time/each_second.h"

#include <stdexcept>
#include <utility>

namespace framework {

namespace {

// An empty function is allowed and does nothing, which is how `createEmpty` gets a step that ends
// at once.
class LoadingTaskSync final : public LoadingTask {
public:
    explicit LoadingTaskSync(CallbackVoid task) : task_(std::move(task)) {}

    bool isAsync() const override { return false; }
    void start(CallbackPercents, CallbackVoid done) override {
        startSync();
        done();
    }
    void startSync() override {
        if (task_) {
            task_();
        }
    }

private:
    CallbackVoid task_;
};

Task<> skipFrame() { co_await nextFrame(); }

Task<> wait(float length, CallbackPercents percents, CallbackVoid done) {
    // With a length of 2 and 0.5 passed this reports 25. A length of zero skips the loop, so
    // nothing is divided by it and `done` comes at once.
    for (float passed = 0; passed < length; passed += gameClock().frameTime()) {
        percents(static_cast<int>(passed * 100 / length));
        co_await nextFrame();
    }
    percents(100);
    done();
}

} // namespace

// A step whose `isAsync` is false must override this, since a list calls `startSync` on such a
// step.
void LoadingTask::startSync() { throw std::logic_error("You can't start async task in sync mode"); }

LoadingTaskSimple::LoadingTaskSimple(TaskDelegate body, CallbackVoid onPrepare)
    : body_(std::move(body)), onPrepare_(std::move(onPrepare)) {}

LoadingTaskPtr LoadingTaskSimple::create(TaskDelegate body) {
    return std::make_shared<LoadingTaskSimple>(std::move(body));
}

LoadingTaskPtr LoadingTaskSimple::create(TaskSimpleDelegate body) {
    return create([body = std::move(body)](CallbackPercents percents, CallbackVoid done) {
        body([percents, done] {
            percents(100);
            done();
        });
    });
}

LoadingTaskPtr LoadingTaskSimple::createSync(CallbackVoid action) {
    return std::make_shared<LoadingTaskSync>(std::move(action));
}

void LoadingTaskSimple::prepare() {
    if (onPrepare_) {
        onPrepare_();
    }
}

void LoadingTaskSimple::start(CallbackPercents percents, CallbackVoid done) {
    // The captured pointer keeps the step alive until the body lets go of the callback. The flag
    // is set before `done` runs, so a second call, even one from inside `done`, returns early.
    CallbackVoid finish = [self = shared_from_this(), this, percents, done] {
        if (std::exchange(isCallbackCalled_, true)) {
            return;
        }
        percents(100);
        done();
    };
    if (body_) {
        body_(percents, finish);
    } else {
        finish();
    }
}

void LoadingTaskCoroutine::start(CallbackPercents percents, CallbackVoid done) {
    run(std::move(percents), std::move(done));
}

Task<> LoadingTaskCoroutine::run(CallbackPercents percents, CallbackVoid done) {
    Task<> routine = taskCoroutine(percents);
    routine.endWith(executeAt_ ? *executeAt_ : EachSecond::Instance());
    co_await routine;
    percents(100);
    done();
}

LoadingTaskPtr LoadingTaskCoroutineSimple::create(PercentsRoutine routine, Component* executeAt) {
    return std::make_shared<LoadingTaskCoroutineSimple>(std::move(routine), executeAt);
}

LoadingTaskPtr LoadingTaskCoroutineSimple::create(SimpleRoutine routine) {
    return create([routine = std::move(routine)](CallbackPercents) { return routine(); });
}

LoadingTaskPtr LoadingTaskCoroutineSimple::createSkipFrame() { return create(skipFrame); }

LoadingTaskPtr LoadingTaskAsync::create(TaskPercents task) {
    auto made = std::make_shared<LoadingTaskAsync>();
    made->task_ = std::move(task);
    return made;
}

LoadingTaskPtr LoadingTaskAsync::create(Task task) {
    // An empty `task` is checked inside the lambda, because the lambda itself is not empty and so
    // passes the check in `run`.
    return create(
        [task = std::move(task)](CallbackPercents) { return task ? task() : engine::Task<>(); });
}

void LoadingTaskAsync::start(CallbackPercents percents, CallbackVoid done) {
    run(std::move(percents), std::move(done));
}

engine::Task<> LoadingTaskAsync::run(CallbackPercents percents, CallbackVoid done) {
    engine::Task<> working = task_ ? task_(percents) : engine::Task<>();
    co_await working;
    done();
}

void LoadingTaskDelayed::start(CallbackPercents percents, CallbackVoid done) {
    LoadingTaskPtr task = creator_();
    // The tree was prepared before this inner step existed, so its own `prepare` has to come here.
    task->prepare();
    task->start(std::move(percents), std::move(done));
}

void WaitLoadingTask::start(CallbackPercents percents, CallbackVoid done) {
    EachSecond::startCoroutine(wait(wait_, std::move(percents), std::move(done)));
}

} // namespace framework
