#pragma once

#include "engine/frame/routine.h"
#include "engine/values/event.h"

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <stdexcept>
#include <type_traits>
#include <utility>
#include <vector>

// Everything that takes longer than a call is a coroutine that returns a Task:
//
//     Task<> Toast::show(std::string text) {
//         label_->setText(text);
//         co_await seconds(2);
//         Task<> fading = fadeOut();
//         co_await fading;
//         object().destroy();
//     }
//
// It runs to its first wait inside the call that starts it. From then on it goes on within the
// frames, all routines in the order in which they were started. A wait begun anywhere in one frame
// ends in the next frame at the earliest.
//
// Who ends it:
//  - A coroutine that is a member of a component, or whose first argument is a Component&, ends
//    silently once the component's object is destroyed or deactivated. If it does that itself, it
//    runs on to its next wait. To go on after the object has gone, write a static member that takes
//    a Held.
//  - A member of a plain object that lives in a shared_ptr keeps that object alive.
//  - What nobody holds goes on by itself. What is awaited ends with the last one who awaits it.
//  - What waits for something that can't come any more (an event whose owner has gone) ends.
//
// A failure ends that routine only. It reaches whoever awaits the task, and is logged if nobody
// does.
//
// Give coroutines their state by value, in parameters: a lambda's captures are gone after its first
// wait. Never await a call directly (it doesn't compile): some compilers destroy the call's
// temporary arguments twice.

namespace engine {

template <class T = void> class Task;

// The failure of a task that was called off.
class Cancelled : public std::runtime_error {
public:
    Cancelled() : std::runtime_error("cancelled") {}
};

namespace detail {

template <class T> class TaskAwaiter {
public:
    using Awaited = std::conditional_t<std::is_void_v<T>, Routine, RoutineOf<T>>;

    explicit TaskAwaiter(std::shared_ptr<Awaited> awaited) : awaited_(std::move(awaited)) {}

    bool await_ready() const { return awaited_->state() == Routine::State::Done; }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> waiting) {
        if (Continuation rest = waiting.promise().routine->pause()) {
            awaited_->await(std::move(rest));
        }
    }
    // The result stays with the task; the last one to await it may move it away.
    std::add_lvalue_reference_t<T> await_resume() {
        awaited_->rethrowFailure();
        if constexpr (!std::is_void_v<T>) {
            return *awaited_->value;
        }
    }

private:
    std::shared_ptr<Awaited> awaited_;
};

// A lambda that is a coroutine is its own first argument, before those that it was called with.
template <class T, class Lambda, class... Args> void startsTask(Task<T> (Lambda::*)(Args...));
template <class T, class Lambda, class... Args> void startsTask(Task<T> (Lambda::*)(Args...) const);
template <class First>
concept CoroutineLambda = requires {
    startsTask(&First::operator());
};

template <class T> class PromiseBase {
public:
    std::shared_ptr<RoutineOf<T>> routine = std::make_shared<RoutineOf<T>>();

    PromiseBase(const PromiseBase&) = delete;
    ~PromiseBase() { routine->frameGone(); }

    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_never final_suspend() noexcept {
        routine->finish(std::move(failure_));
        return {};
    }
    void unhandled_exception() { failure_ = std::current_exception(); }

protected:
    PromiseBase() = default;

    template <class First, class... Rest> void belongTo(First& first, Rest&... rest) {
        if constexpr (CoroutineLambda<First>) {
            if constexpr (sizeof...(Rest) > 0) {
                belongTo(rest...);
            }
        } else if constexpr (std::derived_from<First, Component>) {
            routine->endWith(const_cast<std::remove_const_t<First>&>(first));
        } else if constexpr (requires { first.weak_from_this().lock(); }) {
            kept_ = first.weak_from_this().lock();
        }
    }

private:
    std::exception_ptr failure_;
    std::shared_ptr<const void> kept_;
};

template <class T> class PromiseResult : public PromiseBase<T> {
public:
    template <class Value> void return_value(Value&& value) {
        this->routine->value.emplace(std::forward<Value>(value));
    }
};
template <> class PromiseResult<void> : public PromiseBase<void> {
public:
    void return_void() {}
};

template <class T> class Promise final : public PromiseResult<T> {
public:
    Promise() { this->routine->begin(std::coroutine_handle<Promise>::from_promise(*this)); }
    template <class First, class... Rest>
    explicit Promise(First& first, Rest&... rest) : Promise() {
        this->belongTo(first, rest...);
    }
    Task<T> get_return_object() { return Task<T>(this->routine); }
};

// Waits that are made of plain numbers may be awaited directly.
class TimeAwaiter {
public:
    explicit TimeAwaiter(double gameTime) : due_(gameTime) {}
    bool await_ready() const { return false; }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> waiting) {
        double due = due_;
        if (Continuation rest = waiting.promise().routine->pause()) {
            Scheduler::instance().resumeAt(due, std::move(rest));
        }
    }
    void await_resume() const {}

private:
    double due_;
};

class FrameAwaiter {
public:
    bool await_ready() const { return false; }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> waiting) {
        if (Continuation rest = waiting.promise().routine->pause()) {
            Scheduler::instance().resume(std::move(rest));
        }
    }
    void await_resume() const {}
};

} // namespace detail

inline detail::FrameAwaiter nextFrame() { return {}; }
// Game time. 0 seconds still cost a frame.
detail::TimeAwaiter seconds(double length);
detail::TimeAwaiter untilGameTime(double time);

// A handle on something under way. Copies speak of the same thing, and several may await it.
template <> class Task<void> {
public:
    using promise_type = detail::Promise<void>;

    // What has been done already.
    Task();
    explicit Task(std::shared_ptr<detail::Routine> routine) : routine_(std::move(routine)) {
        routine_->addHandle();
    }
    Task(const Task& other) : Task(other.routine_) {}
    Task& operator=(Task other) noexcept {
        std::swap(routine_, other.routine_);
        return *this;
    }
    ~Task() { routine_->removeHandle(); }

    // Done with a result or a failure; a task that was ended is neither done nor running.
    bool isDone() const { return routine_->state() == detail::Routine::State::Done; }
    bool isRunning() const { return routine_->state() == detail::Routine::State::Open; }
    // Passes on the failure of a task that is done.
    void check() const { routine_->rethrowFailure(); }

    void end() { routine_->end(); }
    // Lets another component end it too, when it is destroyed or its object deactivated.
    void endWith(Component& host) { routine_->endWith(host); }
    // Lets it go on with another component when its own has gone, whose memory it keeps that long.
    void moveTo(Component& host) { routine_->moveTo(host); }

    detail::TaskAwaiter<void> operator co_await() const&;
    void operator co_await() && = delete;

protected:
    template <class... Tasks> friend Task<void> all(Tasks... tasks);
    friend Task<void> all(std::vector<Task<void>> tasks);

    std::shared_ptr<detail::Routine> routine_;
};

template <class T> class Task : public Task<void> {
public:
    using promise_type = detail::Promise<T>;

    explicit Task(std::shared_ptr<detail::RoutineOf<T>> routine) : Task<void>(std::move(routine)) {}

    // The result of a task that is done.
    T& result() const {
        check();
        return outcome().value.value();
    }

    detail::TaskAwaiter<T> operator co_await() const& {
        return detail::TaskAwaiter<T>(std::static_pointer_cast<detail::RoutineOf<T>>(routine_));
    }
    void operator co_await() && = delete;

private:
    detail::RoutineOf<T>& outcome() const { return static_cast<detail::RoutineOf<T>&>(*routine_); }
};

// A task that is completed by calls instead of a coroutine. The first outcome counts. When the last
// copy of the source goes without one, those who wait end.
template <class T = void> class TaskSource {
public:
    Task<T> task() const { return Task<T>(end_->routine); }

    template <class... Value> void complete(Value&&... value) const {
        if (end_->routine->state() != detail::Routine::State::Open) {
            return;
        }
        if constexpr (!std::is_void_v<T>) {
            end_->routine->value.emplace(std::forward<Value>(value)...);
        }
        end_->routine->finish();
    }
    void fail(std::exception_ptr failure) const { end_->routine->finish(std::move(failure)); }

private:
    struct End {
        std::shared_ptr<detail::RoutineOf<T>> routine = std::make_shared<detail::RoutineOf<T>>();
        ~End() { routine->drop(); }
    };
    std::shared_ptr<End> end_ = std::make_shared<End>();
};

// The next time that the event is raised, counted from this call: a raise that comes before the
// task is awaited isn't missed.
Task<> nextRaise(Event<>& event);

// Done when all of them are; then the first failure, in their order, is passed on.
Task<> all(std::vector<Task<>> tasks);
template <class... Tasks> Task<> all(Tasks... tasks) { return all(std::vector<Task<>>{tasks...}); }

// Calls a number of tasks off. Copies speak of the same thing.
class Cancellation {
public:
    void cancel() const { *cancelled_ = true; }
    bool isCancelled() const { return *cancelled_; }
    // Throws Cancelled if so.
    void check() const;

private:
    std::shared_ptr<bool> cancelled_ = std::make_shared<bool>(false);
};

// The task's outcome, or the failure Cancelled in the frame after the cancellation.
template <class T> Task<T> cancellable(Task<T> task, Cancellation cancellation) {
    while (task.isRunning()) {
        cancellation.check();
        co_await nextFrame();
    }
    if constexpr (std::is_void_v<T>) {
        co_await task;
    } else {
        co_return std::move(co_await task);
    }
}
Task<> cancellableSeconds(double length, Cancellation cancellation);

// Calls again and again until the host ends it. Calls missed in one long frame are left out, and
// one that fails is logged without ending the others.
Task<> repeat(Component& host, double first, double interval, Delegate<> call);

} // namespace engine
