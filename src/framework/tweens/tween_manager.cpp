/*
 * Plays chains of timed actions, frame by frame. A started action becomes an entry of the running
 * list that remembers the number of its run; once the action has a different number, the entry no
 * longer counts, but it stays in its place until the pass is over. A pass first advances the
 * entries, then ends those whose time is up and starts their followers, then makes the collected
 * callbacks, and last erases what no longer counts. Steps and callbacks may therefore start and
 * stop actions while the list is being walked.
 */
#include "framework/tweens/tween_manager.h"

#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "engine/values/log.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

namespace framework {

namespace {

// Names actions that work against each other: two that animate the same value of one node.
constexpr bool DEBUG_FIND_DUPLICATES = false;

// Turns any exception into a log entry and the answer false, so the caller chooses what follows: a
// failed step stops its action, while a failed callback is passed over.
template <class Step> bool succeeds(Step&& step) {
    try {
        step();
        return true;
    } catch (...) {
        logFailure(std::current_exception());
        return false;
    }
}

// Whoever listens to an end may start and stop others, so a copy of the list is walked.
template <class Fits>
void stopThose(const Ref<UTweenable>& node, UTweenManager& manager, Fits fits) {
    if (!node) {
        return;
    }
    std::vector<UTweenActionPtr> actions = node->_actions;
    for (auto action = actions.rbegin(); action != actions.rend(); ++action) {
        if (fits(**action)) {
            manager.stopAction(*action);
        }
    }
}

} // namespace

void UTweenManager::runAction(Ref<UTweenable> node, UTweenActionPtr action, int actionTag) {
    if (!node || !action) {
        return;
    }
    if (actionTag != 0) {
        action->tag = actionTag;
    }
    start(std::move(node), action, action);
}

// Immediate actions are done here, also when one of them has destroyed the node: a last call often
// follows the removal.
void UTweenManager::start(Ref<UTweenable> node, UTweenActionPtr action, UTweenActionPtr chain) {
    // The action knows its node only during its own call. The loop goes on when a callback fails,
    // and it does not look at the node: of two calls, a removal and a move, the calls and the
    // removal are done here and the move is dropped below.
    for (; action && action->_immediate; action = action->_nextAction) {
        action->_node = node;
        if (action->_callback) {
            succeeds(action->_callback);
        }
        action->_node = nullptr;
    }
    if (!action || !node) {
        return;
    }
    if (node->_manager && node->_manager != this) {
        logError("Animation one Tweenable in different managers=" + node->object().name());
    }
    if (DEBUG_FIND_DUPLICATES) {
        node->debugFindDuplicateActions(*action);
    }
    node->_manager = this;
    action->attachTo(*node);
    // The run number is read after attachTo(), since a start changes it; an entry with the earlier
    // number would not count and would be erased unplayed.
    running_.push_back({action, std::move(chain), action->run_});
}

void UTweenManager::delayTime(float delay, CallbackVoid callback) {
    if (std::isnan(delay)) {
        logError("UTweenManager: NaN time passed");
    }
    // This action never gets a node, so hasLostNode() stays false for it and stopping the actions
    // of a node does not reach it.
    UTweenActionPtr action = DelayTime(delay);
    action->_callback = std::move(callback);
    running_.push_back({action, action, action->run_});
}

void UTweenManager::stopAction(const UTweenActionPtr& action) {
    // An action that was never given a node is left alone. One whose node was destroyed must still
    // be ended: its reference tests as null, yet differs from an empty one.
    if (action && (action->_node || action->hasLostNode())) {
        action->detach(false);
    }
}

void UTweenManager::stopAllActions(Ref<UTweenable> node) {
    stopThose(node, *this, [](const UTweenAction&) { return true; });
}
void UTweenManager::stopAllActionsByTag(Ref<UTweenable> node, int actionTag) {
    stopThose(node, *this, [&](const UTweenAction& action) { return action.tag == actionTag; });
}
void UTweenManager::stopAllActionsByField(Ref<UTweenable> node, UTweenAction::Field field) {
    stopThose(node, *this, [&](const UTweenAction& action) { return action._field == field; });
}

void UTweenManager::onUpdate() {
    // With a speed of 3 and a frame of 0.02 seconds this makes three passes of 0.02, not one of
    // 0.06. A speed of 0 or less makes none. Both conditions are looked at before each pass, since
    // the callbacks of one may change them.
    for (int frame = 0; frame < speed && isRunning(); ++frame) {
        pass(gameClock().frameTime());
    }
}

void UTweenManager::pass(float seconds) {
    // What is started from here on comes behind these and waits for the next frame. Nothing leaves
    // the list before the end.
    std::size_t count = running_.size();
    // Walked by index, because a step may add entries and the growing vector may then move its
    // storage.
    for (std::size_t i = 0; i < count; ++i) {
        if (running_[i].counts()) {
            advance(*running_[i].action, seconds);
        }
    }
    for (std::size_t i = 0; i < count; ++i) {
        // Asked again, since an advance or the end of an earlier entry may have stopped this one.
        if (running_[i].counts() && running_[i].action->_timeLeft <= 0) {
            finishTask(running_[i]);
        }
    }
    callBack();
    forgetEnded();
}

void UTweenManager::advance(UTweenAction& action, float seconds) {
    action._timeLeft -= seconds;
    if (action.hasLostNode() || !succeeds([&] { action.tweenAction(); })) {
        action.detach(false);
    }
}

// The entry is taken by value: start() below adds to the running list, which could invalidate a
// reference into it, and the copy keeps the chain alive meanwhile.
void UTweenManager::finishTask(Running ended) {
    UTweenAction& action = *ended.action;
    // Time rarely runs out exactly: 0.5 seconds in frames of 0.2 leave -0.1 after the third. The
    // end value is therefore set here, and the 0.1 is not passed on to the follower.
    if (!succeeds([&] { action.tweenActionSet(1); })) {
        action.detach(false);
        return;
    }
    Ref<UTweenable> node = action._node;
    // The callback, the follower and the repeat fields are read only after this, so a listener to
    // the end can still change them.
    action.detach(true);
    if (action._callback) {
        callbacks_.push_back(action._callback);
    }
    UTweenActionPtr next = action._nextAction;
    // A count of 3 falls to 2 and then 1, which starts the chain anew twice, and at 0 it is over:
    // three passes in all. The default of 0 falls below zero and repeats nothing.
    if (!next && (--action._repeatTimes > 0 || action._repeateForever)) {
        next = action._repeatNext.lock();
    }
    succeeds([&] { start(node, next, ended.chain); });
}

void UTweenManager::callBack() {
    for (const CallbackVoid& callback : std::exchange(callbacks_, {})) {
        succeeds(callback);
    }
}

// They go when the list is whole again, because their callbacks' own objects may go with them.
void UTweenManager::forgetEnded() {
    // A stable partition, because the order of the entries is the order in which actions end.
    auto ended = std::stable_partition(running_.begin(), running_.end(),
                                       [](const Running& running) { return running.counts(); });
    std::vector<Running> gone(std::make_move_iterator(ended),
                              std::make_move_iterator(running_.end()));
    running_.erase(ended, running_.end());
}

void fadeTo(Object& shown, float seconds, float opacity) {
    auto& node = shown.findOrAdd<UTweenable>();
    auto& tween = shown.findOrAdd<UTweenManager>();
    // This stops every action on the node, not just fades: a move under way stays where it has
    // come to.
    tween.stopAllActions(&node);
    tween.runAction(&node, FadeToWidget(seconds, opacity));
}

} // namespace framework
