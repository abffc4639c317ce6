/*
 * Builds the ready-made waits and helper coroutines on top of the task types. Time waits are
 * reduced to a point on the game clock, so a length counts from the call that makes it, not from
 * its co_await. Failures are treated differently: all() holds them back until its last task is
 * done, while repeat() logs them and goes on.
 */
#include "engine/frame/task.h"

#include "engine/frame/clock.h"
#include "engine/values/log.h"

#include <cmath>

namespace engine {

detail::TimeAwaiter seconds(double length) {
    return detail::TimeAwaiter(gameClock().gameTime() + length);
}

detail::TimeAwaiter untilGameTime(double time) { return detail::TimeAwaiter(time); }

Task<void>::Task() : Task(std::make_shared<detail::RoutineOf<void>>()) { routine_->finish(); }

detail::TaskAwaiter<void> Task<void>::operator co_await() const& {
    return detail::TaskAwaiter<void>(routine_);
}

Task<> nextRaise(Event<>& event) {
    TaskSource<> source;
    event.AddOnce([source] { source.complete(); });
    return source.task();
}

Task<> all(std::vector<Task<>> tasks) {
    std::exception_ptr failure;
    // Each is marked before the first wait, because the loop below reaches a later task only when
    // the earlier ones are done.
    for (const Task<>& task : tasks) {
        task.routine_->setAwaited();
    }
    for (const Task<>& task : tasks) {
        try {
            co_await task;
        } catch (...) {
            failure = failure ? failure : std::current_exception();
        }
    }
    if (failure) {
        std::rethrow_exception(failure);
    }
}

void Cancellation::check() const {
    if (isCancelled()) {
        throw Cancelled();
    }
}

Task<> cancellableSeconds(double length, Cancellation cancellation) {
    double due = gameClock().gameTime() + length;
    do {
        co_await nextFrame();
        cancellation.check();
    } while (gameClock().gameTime() < due);
}

Task<> repeat(Component& /*host*/, double first, double interval, Delegate<> call) {
    double due = gameClock().gameTime() + first;
    while (true) {
        co_await untilGameTime(due);
        try {
            call();
        } catch (...) {
            logFailure(std::current_exception());
        }
        // With interval 2, due at 10 and now 15, late is 5 and due moves by 2 * (1 + 2) to 16: the
        // calls for 12 and 14 are left out.
        double late = gameClock().gameTime() - due;
        // Without an interval, in each frame.
        due += interval > 0 ? interval * (1 + std::max(0.0, std::floor(late / interval))) : late;
    }
}

} // namespace engine
