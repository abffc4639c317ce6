/*
 * Runs planned actions one at a time, the smallest priority first. The add calls put an action
 * into the list and hand it to planActionAsync, which wakes the loop in doPlanedAction and then
 * watches, frame by frame, for the finished mark or a cancelled token. A locker has one loop at a
 * time; it moves the front action from the list to current_, runs it, and goes on until neither
 * this locker nor its parent is busy. When the context ends, the waiting actions are dropped and
 * their planners get a cancellation.
 */
#include "bootstrap/signals/routes_locker.h"

#include "engine/values/log.h"

#include <algorithm>
#include <exception>
#include <utility>

namespace bootstrap {

// Shared between the list, the loop and the planner's wait, so the outcome can still be read after
// the action has left the list.
struct RoutesLocker::PlanedAction {
    std::string id;
    Action actionAwaitable;
    std::int32_t priority;
    bool isManualPriority;
    Cancellation token;
    bool isFinished = false;
};

RoutesLocker::RoutesLocker(ISubjectContext& subjectContext)
    : RoutesLocker(SubjectExtensions::createChildContext(subjectContext), nullptr) {}

// Uses the parent's context itself, not a child of it, so both drop their waiting actions when it
// ends.
RoutesLocker::RoutesLocker(const std::shared_ptr<RoutesLocker>& parent)
    : RoutesLocker(parent->context_, parent) {}

RoutesLocker::RoutesLocker(std::shared_ptr<ManualSubjectContext> context,
                           std::shared_ptr<RoutesLocker> parent)
    : context_(std::move(context)), parent_(std::move(parent)) {
    // The weak pointer keeps the context from holding the list alive once the locker is gone.
    context_->registerSubscription([seen = std::weak_ptr(planed_)] {
        if (std::shared_ptr<PlanedActions> planed = seen.lock()) {
            // The list is emptied before the first token is cancelled, so whatever reacts to that
            // finds nothing left to run. An action already running isn't in the list and is not
            // touched.
            for (const std::shared_ptr<PlanedAction>& discarded : std::exchange(*planed, {})) {
                discarded->token = Cancellation(); // the planner's own may serve others
                discarded->token.cancel();
            }
        }
    });
}

Task<PlanedActionResult> RoutesLocker::addPlanActionLastAsync(std::string id,
                                                              Action actionAwaitable,
                                                              Cancellation cancellationToken,
                                                              bool ignoreManualPriority) {
    // Steps of two leave room between any two that came by themselves.
    std::vector<std::int32_t> counted = priorities(ignoreManualPriority);
    // With 2 and 4 waiting the new one gets 6. If a manual 10 waits too, it still gets 6 and goes
    // before it, but 12 when manual priorities count.
    std::int32_t priority = counted.empty() ? 2 : *std::ranges::max_element(counted) + 2;
    planed_->push_back(std::make_shared<PlanedAction>(
        std::move(id), std::move(actionAwaitable), priority, false, std::move(cancellationToken)));
    return planActionAsync(planed_->back());
}

Task<PlanedActionResult> RoutesLocker::addPlanActionFirstAsync(std::string id,
                                                               Action actionAwaitable,
                                                               Cancellation cancellationToken,
                                                               bool ignoreManualPriority) {
    std::vector<std::int32_t> counted = priorities(ignoreManualPriority);
    std::int32_t priority = counted.empty() ? -1 : *std::ranges::min_element(counted) - 2;
    // The place in the list matters for ties, since the sort keeps their order: with an automatic
    // 2 and a manual 0 waiting, this one gets 0 as well and runs before the manual one.
    planed_->insert(planed_->begin(),
                    std::make_shared<PlanedAction>(std::move(id), std::move(actionAwaitable),
                                                   priority, false, std::move(cancellationToken)));
    return planActionAsync(planed_->front());
}

Task<PlanedActionResult> RoutesLocker::addPlanActionPriorityAsync(std::string id,
                                                                  std::int32_t priority,
                                                                  Action actionAwaitable,
                                                                  Cancellation cancellationToken) {
    planed_->push_back(std::make_shared<PlanedAction>(
        std::move(id), std::move(actionAwaitable), priority, true, std::move(cancellationToken)));
    return planActionAsync(planed_->back());
}

// Looks only at what is waiting; the running action has left the list and has no influence on new
// priorities.
std::vector<std::int32_t> RoutesLocker::priorities(bool ignoreManualPriority) const {
    std::vector<std::int32_t> counted;
    for (const std::shared_ptr<PlanedAction>& planed : *planed_) {
        if (!ignoreManualPriority || !planed->isManualPriority) {
            counted.push_back(planed->priority);
        }
    }
    return counted;
}

std::shared_ptr<SubjectLocker::Lock> RoutesLocker::block(ISubjectContext& blockContext,
                                                         std::string id) {
    auto locker = std::make_shared<SubjectLocker>(blockContext);
    // Locked before it is planned, because an idle locker starts the action within the call below,
    // and it would find nothing to wait for. The action holds `locker` and so keeps it alive until
    // its turn is over.
    std::shared_ptr<SubjectLocker::Lock> lock = locker->block(blockContext);
    addPlanActionLastAsync(std::move(id), [locker] { return locker->waitForUnblock(); });
    return lock;
}

Task<PlanedActionResult> RoutesLocker::planActionAsync(std::shared_ptr<PlanedAction> planed) {
    // Returns at once if the loop is already running; that loop will then come to this action.
    doPlanedAction();
    while (!planed->isFinished && !planed->token.isCancelled()) {
        co_await nextFrame();
    }
    // The token is asked last, so an action that finished but was also called off by now reports
    // the cancellation.
    co_return planed->token.isCancelled() ? PlanedActionResult::CancellationRequested
                                          : PlanedActionResult::Finished;
}

Task<> RoutesLocker::doPlanedAction() {
    // A second loop would start another action beside the current one.
    if (std::exchange(launched_, true)) {
        co_return;
    }
    while (isBlockedPlanedList()) {
        isRouteBlocked.setValue(true);
        if (planedActionBlockedLaunch.value() || planed_->empty()) { // only the parent is busy
            co_await nextFrame();
            continue;
        }
        // Sorted anew for each turn, so an action planned meanwhile with a smaller priority
        // overtakes those waiting. Equal priorities keep their order in the list.
        std::ranges::stable_sort(*planed_, {}, &PlanedAction::priority);
        current_ = planed_->front();
        planed_->erase(planed_->begin());
        try {
            // An action called off before its turn is skipped without being started, and takes no
            // frame.
            if (!current_->token.isCancelled()) {
                // Not awaited: it may go with its scene, and the others still have their turn.
                Task<> running = current_->actionAwaitable();
                while (running.isRunning()) {
                    co_await nextFrame();
                }
                // Brings up a failure of the finished action, so that it is logged like one thrown
                // at the start. If it escaped, launched_ would stay true and no later action would
                // begin.
                running.check();
            }
        } catch (...) {
            logFailure(std::current_exception());
        }
        current_->isFinished = true;
        current_ = nullptr;
    }
    // Reset before subscribers hear of the change: one that plans an action in response needs a
    // new loop, and that would return at once while this is still true.
    launched_ = false;
    isRouteBlocked.setValue(isBlockedPlanedList());
}

// Asks upwards through all parents. A parent doesn't know of its children, so a busy child doesn't
// block it.
bool RoutesLocker::isBlockedPlanedList() const {
    return (parent_ && parent_->isBlockedPlanedList()) || current_ || !planed_->empty();
}

Task<bool> RoutesLocker::waitForUnblockPlanetList() {
    Cancellation ended = SubjectExtensions::getCancellationToken(*context_);
    // Returns true without waiting a frame if nothing is running or planned at the call.
    while (isBlockedPlanedList()) {
        co_await nextFrame();
        if (ended.isCancelled()) {
            co_return false;
        }
    }
    co_return true;
}

bool RoutesLocker::isPlanned(std::string_view actionId) const {
    // The running action is no longer in the list, so it is asked separately.
    return (current_ && current_->id == actionId) ||
           std::ranges::any_of(*planed_, [&](const std::shared_ptr<PlanedAction>& planed) {
               return planed->id == actionId;
           });
}

std::string RoutesLocker::getDebugInfo() const {
    std::string info = current_ ? "" : "Current Planed Action - null \n";
    if (planed_->empty()) {
        info += "Planed Action list - empty \n";
    }
    if (current_) {
        info += "\nCurrent Planed Action: " + current_->id + "\n\n";
    }
    // The list is sorted only when a turn begins, so the numbers show places in the list, not
    // always the order of running.
    for (std::size_t i = 0; i < planed_->size(); ++i) {
        info += std::to_string(i) + ": " + (*planed_)[i]->id + "\n";
    }
    return info;
}

} // namespace bootstrap
