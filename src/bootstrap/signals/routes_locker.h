#pragma once

#include "bootstrap/signals/subject_locker.h"
#include "engine/frame/task.h"
#include "framework/signals/subjects.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// What wants the player's attention comes one after another, whoever planned it and when:
//
//     auto routes = std::make_shared<RoutesLocker>(sceneContext);
//
//     routes->addPlanActionLastAsync("greeting", [this] { return greet(); });
//     routes->addPlanActionLastAsync("gift", [this] { return offerGift(); });
//
// An idle locker begins the first one within that call, the others wait for their turn. What hasn't
// begun when the context ends never does, so actions may use whatever ends with it.

namespace bootstrap {

enum class PlanedActionResult { CancellationRequested = 1, Finished = 2 };

class RoutesLocker final : public std::enable_shared_from_this<RoutesLocker> {
public:
    using Action = std::function<Task<>()>;

    explicit RoutesLocker(ISubjectContext& subjectContext);
    // Counts as busy while its parent is, too, but doesn't wait for it with actions of its own.
    explicit RoutesLocker(const std::shared_ptr<RoutesLocker>& parent);
    RoutesLocker(const RoutesLocker&) = delete;
    RoutesLocker& operator=(const RoutesLocker&) = delete;

    // Last or first of all that is planned by now. What was planned with a priority of its own may
    // come before or after, unless `ignoreManualPriority` is false.
    //
    // The result comes when the action has run or failed, or as soon as it is called off. An action
    // that has begun isn't stopped by that.
    Task<PlanedActionResult> addPlanActionLastAsync(std::string id, Action actionAwaitable,
                                                    Cancellation cancellationToken = {},
                                                    bool ignoreManualPriority = true);
    Task<PlanedActionResult> addPlanActionFirstAsync(std::string id, Action actionAwaitable,
                                                     Cancellation cancellationToken = {},
                                                     bool ignoreManualPriority = true);
    Task<PlanedActionResult> addPlanActionLastAsync(std::string id, Action actionAwaitable,
                                                    bool ignoreManualPriority,
                                                    Cancellation cancellationToken = {}) {
        return addPlanActionLastAsync(std::move(id), std::move(actionAwaitable),
                                      std::move(cancellationToken), ignoreManualPriority);
    }
    Task<PlanedActionResult> addPlanActionFirstAsync(std::string id, Action actionAwaitable,
                                                     bool ignoreManualPriority,
                                                     Cancellation cancellationToken = {}) {
        return addPlanActionFirstAsync(std::move(id), std::move(actionAwaitable),
                                       std::move(cancellationToken), ignoreManualPriority);
    }
    // The smallest priority comes first. Others get even steps around 0.
    Task<PlanedActionResult> addPlanActionPriorityAsync(std::string id, std::int32_t priority,
                                                        Action actionAwaitable,
                                                        Cancellation cancellationToken = {});
    // Takes a turn for something that isn't one coroutine: what is planned after it waits for the
    // lock's release.
    std::shared_ptr<SubjectLocker::Lock> block(ISubjectContext& blockContext, std::string id);

    // While true, nothing new begins.
    BehaviorSubject<bool> planedActionBlockedLaunch{false};

    // Whether anything is running or planned.
    bool isBlockedPlanedList() const;
    BehaviorSubject<bool> isRouteBlocked{false};
    // False if the context ended meanwhile.
    Task<bool> waitForUnblockPlanetList();

    // Also while it runs.
    bool isPlanned(std::string_view actionId) const;
    // Without the one that is running.
    std::int32_t planedActionsCount() const { return static_cast<std::int32_t>(planed_->size()); }
    std::string getDebugInfo() const;

private:
    struct PlanedAction;
    using PlanedActions = std::vector<std::shared_ptr<PlanedAction>>;

    RoutesLocker(std::shared_ptr<ManualSubjectContext> context,
                 std::shared_ptr<RoutesLocker> parent);

    Task<PlanedActionResult> planActionAsync(std::shared_ptr<PlanedAction> planed);
    Task<> doPlanedAction();
    std::vector<std::int32_t> priorities(bool ignoreManualPriority) const;

    std::shared_ptr<ManualSubjectContext> context_;
    std::shared_ptr<RoutesLocker> parent_;
    std::shared_ptr<PlanedActions> planed_ = std::make_shared<PlanedActions>();
    std::shared_ptr<PlanedAction> current_;
    bool launched_ = false;
};

} // namespace bootstrap
