#pragma once

#include "bootstrap/fwd.h"
#include "engine/frame/task.h"
#include "framework/signals/subjects.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

// Lets others wait while something is under way that they would disturb:
//
//     auto locker = std::make_shared<SubjectLocker>(sceneContext);
//
//     std::shared_ptr<SubjectLocker::Lock> flying = locker->block(sceneContext);
//     …
//     flying->unlock();
//
//     locker->planAction([this] { openShop(); }); // at once, or when nobody holds a lock any more
//
// A lock ends with `unlock` or with the context that it was taken for. It counts for another 200
// ms, so that the next step of the same thing takes its own lock before those who wait come in.

namespace bootstrap {

class ISubjectLockable {
public:
    class Lock;

    virtual ~ISubjectLockable() = default;
    virtual std::shared_ptr<Lock> block(ISubjectContext& blockContext) = 0;
};

class SubjectLocker final : public ISubjectLockable,
                            public std::enable_shared_from_this<SubjectLocker> {
public:
    static constexpr std::int32_t MILLISECONDS_DELAY = 200;

    // Whoever waits here gives up when the context ends.
    explicit SubjectLocker(ISubjectContext& subjectContext);
    // Blocked while its parent is, too.
    explicit SubjectLocker(std::shared_ptr<SubjectLocker> parent);
    SubjectLocker(const SubjectLocker&) = delete;
    SubjectLocker& operator=(const SubjectLocker&) = delete;

    bool isBlocked() const;
    std::int32_t blockRequests() const { return blockRequests_; }
    // Tells of this locker's own locks, not of its parent's.
    BehaviorSubject<bool> isRouteBlocked{false};

    std::shared_ptr<Lock> block(ISubjectContext& blockContext) override;
    // A lock that nobody holds: each call needs its `unblockSubject`. `isRouteBlocked` hears of it
    // with the next release only.
    void blockSubject() { ++blockRequests_; }
    void unblockSubject(std::int32_t delayToUnblock = MILLISECONDS_DELAY);

    // False if the locker's context ended meanwhile.
    Task<bool> waitForUnblock();
    // Runs it when nothing is blocked. A coroutine (whatever returns a Task) holds a lock until it
    // ends; a plain function needs none.
    template <class Action> void planAction(Action action, Cancellation cancellationToken = {}) {
        if constexpr (std::is_void_v<std::invoke_result_t<Action&>>) {
            callWhenUnblocked(std::move(action), std::move(cancellationToken));
        } else {
            planActionAsync(std::move(action), std::move(cancellationToken));
        }
    }
    // Passes on the action's failure.
    Task<> planActionAsync(std::function<Task<>()> action, Cancellation cancellationToken = {});

private:
    Task<> callWhenUnblocked(Delegate<> action, Cancellation cancellationToken);
    Task<> waitDelayThenUnblock(std::int32_t delay);

    std::shared_ptr<ManualSubjectContext> context_;
    std::shared_ptr<SubjectLocker> parent_;
    std::int32_t blockRequests_ = 0;
};

// Releases once, at the latest when neither its context nor anybody else holds it.
class ISubjectLockable::Lock {
public:
    explicit Lock(std::shared_ptr<SubjectLocker> locker) : locker_(std::move(locker)) {}
    ~Lock() { unlock(); }
    Lock(const Lock&) = delete;
    Lock& operator=(const Lock&) = delete;

    bool isUnlocked() const { return locker_ == nullptr; }
    void unlock(std::int32_t delayToUnblock = SubjectLocker::MILLISECONDS_DELAY);

private:
    std::shared_ptr<SubjectLocker> locker_;
};

} // namespace bootstrap
