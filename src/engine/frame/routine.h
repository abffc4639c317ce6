#pragma once

#include "engine/objects/component.h"

#include <coroutine>
#include <cstdint>
#include <exception>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

// The inside of Task<T>: see task.h for the rules that it keeps.
namespace engine::detail {

class Routine;

// The rest of a routine that waits. Whatever it waits for owns it: passing it to Scheduler::resume
// lets the routine go on at its turn, dropping it ends the routine.
class Continuation {
public:
    Continuation() = default;
    explicit Continuation(std::shared_ptr<Routine> routine) : routine_(std::move(routine)) {}
    Continuation(Continuation&&) noexcept = default;
    Continuation& operator=(Continuation&& other) noexcept {
        std::swap(routine_, other.routine_);
        return *this;
    }
    ~Continuation();

    explicit operator bool() const { return routine_ != nullptr; }
    Routine* operator->() const { return routine_.get(); }
    std::shared_ptr<Routine> release() { return std::move(routine_); }

private:
    std::shared_ptr<Routine> routine_;
};

// An entry in a component's list of routines that end with it.
struct HostedRoutine {
    Routine* routine = nullptr;
    const Component* host = nullptr;
    HostedRoutine* next = nullptr;
    HostedRoutine** link = nullptr;

    void join(HostedRoutine*& first);
    void leave();
};

// What a task's handles and its coroutine, or whoever else completes it, have in common.
class Routine : public std::enable_shared_from_this<Routine> {
public:
    enum class State { Open, Done, Dropped };

    Routine() = default;
    Routine(const Routine&) = delete;
    Routine& operator=(const Routine&) = delete;
    ~Routine(); // logs a failure that nobody has seen

    State state() const { return state_; }
    std::uint64_t order() const { return order_; }
    std::int64_t waitingSince() const { return waitingSince_; }

    // The outcome; only the first one counts.
    void finish(std::exception_ptr failure = nullptr);
    // There will be no outcome: those who wait end as well.
    void drop();
    void await(Continuation waiting);
    void rethrowFailure();

    // The coroutine.
    void begin(std::coroutine_handle<> frame);
    void frameGone();
    Continuation pause();
    void resume();
    // Ends it where it waits, or at its next wait when it is running just now.
    void end();
    void endWith(Component& host);
    // From now on it ends with that component only.
    void moveTo(Component& host);
    static void endAllOf(Component& host);

    // Ends with the last handle, because somebody awaits it or will.
    void setAwaited() { awaited_ = true; }
    void addHandle() { ++handles_; }
    void removeHandle();

private:
    std::coroutine_handle<> frame_;
    std::uint64_t order_ = 0;
    std::int64_t waitingSince_ = 0;
    State state_ = State::Open;
    bool running_ = false;
    bool mustEnd_ = false;
    bool awaited_ = false;
    bool failureSeen_ = false;
    int handles_ = 0;
    std::exception_ptr failure_;
    std::vector<Continuation> waiting_;
    HostedRoutine hosted_[2];    // the component whose member it is, and one named by endWith
    Held<const Component> left_; // the one whose member it is, once it has been moved away
};

template <class T> class RoutineOf final : public Routine {
public:
    std::optional<T> value;
};
template <> class RoutineOf<void> final : public Routine {};

// Resumes routines in the order in which they were started, whatever they waited for.
class Scheduler {
public:
    static Scheduler& instance();

    std::uint64_t nextOrder() { return ++lastOrder_; }
    void resume(Continuation waiting);
    void resumeAt(double gameTime, Continuation waiting);

    // Everything that is due and began to wait in an earlier frame.
    void run();

private:
    struct Timed {
        double due;
        Continuation waiting;
        friend bool operator>(const Timed& a, const Timed& b) { return a.due > b.due; }
    };

    void resumeEarliest();

    std::vector<Continuation> nextFrame_;
    std::vector<Timed> timed_;       // a heap, the earliest first
    std::vector<Continuation> due_;  // sorted, from nextDue_ on
    std::vector<Continuation> late_; // a heap of what became due during a run
    std::size_t nextDue_ = 0;
    std::uint64_t lastOrder_ = 0;
};

} // namespace engine::detail
