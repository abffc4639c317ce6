#pragma once

#include "engine/frame/task.h"

#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

namespace engine {

namespace detail {

// Work that travels to a pool thread and back. It is made, delivered and freed on the main thread.
class PoolJob {
public:
    virtual ~PoolJob() = default;
    virtual void work() noexcept = 0;
    virtual void deliver() = 0;
};
void submit(std::unique_ptr<PoolJob> job);

template <class Work, class T> class PoolJobOf final : public PoolJob {
public:
    explicit PoolJobOf(Work work) : work_(std::move(work)) {}
    void work() noexcept override {
        try {
            if constexpr (std::is_void_v<T>) {
                work_();
            } else {
                result_.emplace(work_());
            }
        } catch (...) {
            failure_ = std::current_exception();
        }
    }
    void deliver() override {
        if (failure_) {
            source.fail(std::exchange(failure_, nullptr));
        } else if constexpr (std::is_void_v<T>) {
            source.complete();
        } else {
            source.complete(std::move(*result_));
        }
    }

    TaskSource<T> source;

private:
    Work work_;
    std::exception_ptr failure_;
    std::optional<std::conditional_t<std::is_void_v<T>, bool, T>> result_;
};

} // namespace detail

// Runs a function on a pool thread, never on the caller's. It must own what it works on: engine
// objects and the game's state belong to the main thread. Its result or failure comes back with the
// task. Work that was begun is always finished.
template <class Work> auto runOnPool(Work work) {
    using T = std::decay_t<std::invoke_result_t<Work&>>;
    auto job = std::make_unique<detail::PoolJobOf<Work, T>>(std::move(work));
    Task<T> task = job->source.task();
    detail::submit(std::move(job));
    return task;
}

// Calls `work` with each number below `count`, on this thread and on those of the pool that have nothing
// else to do, and returns when all of it is done. `work` must not throw.
void shareWork(int count, const std::function<void(int)>& work);

// Lets the main thread make a call in one of its next frames. May be called on any thread.
void callOnMainThread(std::function<void()> call);

// From now on each frame sees only what had come when it began. Then the same loads give the same
// frames, however fast the pool is, but each load takes a frame more.
void countLoadsByFrames();
bool areLoadsCountedByFrames();

// The engine loop's side.
void beginFrameOfOtherThreads();
void deliverInFrame();
void deliverFromOtherThreads(); // all that has come, also outside of frames
bool isPoolBusy();
// Waits until all work that was given to the pool is ready to be delivered.
void waitForPool();
// When the process ends: waits for the pool's work, and forgets what other threads want called.
void endWorkOfOtherThreads();

} // namespace engine
