/*
 * Counts lock requests and lets coroutines wait, by polling, until neither this locker nor a
 * parent is blocked. A Lock's `unlock` comes back through `unblockSubject`, which lowers the count
 * after a delay. The locker must be owned by a shared_ptr, since its locks share it.
 */
#include "bootstrap/signals/subject_locker.h"

#include <algorithm>

namespace bootstrap {

// The locker may outlive the context that it was given, so it keeps one of its own below it.
SubjectLocker::SubjectLocker(ISubjectContext& subjectContext)
    : context_(SubjectExtensions::createChildContext(subjectContext)) {}

// `context_` is declared before `parent_`, so it is read from `parent` before the move empties
// that pointer.
SubjectLocker::SubjectLocker(std::shared_ptr<SubjectLocker> parent)
    : context_(parent->context_), parent_(std::move(parent)) {}

bool SubjectLocker::isBlocked() const {
    return (parent_ && parent_->isBlocked()) || blockRequests_ > 0;
}

std::shared_ptr<SubjectLocker::Lock> SubjectLocker::block(ISubjectContext& blockContext) {
    ++blockRequests_;
    auto lock = std::make_shared<Lock>(shared_from_this());
    // The callback owns the lock too, so dropping the returned pointer alone doesn't release it.
    blockContext.registerSubscription([lock] { lock->unlock(); });
    isRouteBlocked.setValue(true);
    return lock;
}

void SubjectLocker::unblockSubject(std::int32_t delayToUnblock) {
    waitDelayThenUnblock(delayToUnblock);
}

Task<> SubjectLocker::waitDelayThenUnblock(std::int32_t delay) {
    co_await seconds(delay / 1000.0);
    blockRequests_ = std::max(blockRequests_ - 1, 0);
    isRouteBlocked.setValue(blockRequests_ != 0);
}

Task<bool> SubjectLocker::waitForUnblock() {
    Cancellation ended = SubjectExtensions::getCancellationToken(*context_);
    // An unblocked locker answers true at once, without asking about the context.
    while (isBlocked()) {
        co_await seconds(MILLISECONDS_DELAY / 1000.0);
        if (ended.isCancelled()) {
            co_return false;
        }
    }
    co_return true;
}

Task<> SubjectLocker::callWhenUnblocked(Delegate<> action, Cancellation cancellationToken) {
    Task<bool> unblocked = waitForUnblock();
    if (co_await unblocked && !cancellationToken.isCancelled()) {
        action();
    }
}

Task<> SubjectLocker::planActionAsync(std::function<Task<>()> action,
                                      Cancellation cancellationToken) {
    Task<bool> unblocked = waitForUnblock();
    if (!co_await unblocked || cancellationToken.isCancelled()) {
        co_return;
    }
    // Released however the action ends: it may fail, or go with its scene.
    ++blockRequests_;
    // Takes over the count raised above. If the action throws, the destructor releases it after
    // 200 ms.
    Lock lock(shared_from_this());
    Task<> running = action();
    co_await running;
    lock.unlock(0);
}

void ISubjectLockable::Lock::unlock(std::int32_t delayToUnblock) {
    // Emptied first, so a second call, from the context or the destructor, does nothing.
    if (std::shared_ptr<SubjectLocker> locker = std::exchange(locker_, nullptr)) {
        locker->unblockSubject(delayToUnblock);
    }
}

} // namespace bootstrap
