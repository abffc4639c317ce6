/*
 * Turns groups of records with relative times into one schedule. The getMinStartDelay methods tell
 * how far a group must shift; the add methods apply that shift, mark cells as busy and pass the
 * records to the view. The marks left by one group are what the next group's delay is worked out
 * from, so groups must be added in the order in which they shall claim cells. startAnimation
 * closes the action and resets the times.
 */
#include "match3/board/timeline/task_planner.h"

#include "match3/board/host/algorithm.h"
#include "match3/board/model/fruit.h"
#include "match3/board/timeline/state_id.h"

#include <algorithm>

namespace match3 {

namespace {

bool isInGrid(const Table& table, Point p) {
    return p.x >= 0 && p.x < table.width && p.y >= 0 && p.y <= table.height;
}

} // namespace

int TaskPlanner::getTime(Point p) const {
    if (!isInGrid(*algorithm.table, p)) {
        return outsideWait_.get(p);
    }
    // The vector gets its size at the first write, so it must not be indexed before that.
    return cellsWait_.empty() ? 0 : cellsWait_[algorithm.table->indexOf(p)];
}

int TaskPlanner::getArrival(const Fruit& piece) const {
    auto found = arrivals_.find(piece.ID);
    return found == arrivals_.end() ? 0 : found->second;
}

int& TaskPlanner::waitOf(Point p) {
    if (!isInGrid(*algorithm.table, p)) {
        return outsideWait_[p];
    }
    if (cellsWait_.empty()) {
        cellsWait_.resize(algorithm.table->cellCount());
    }
    return cellsWait_[algorithm.table->indexOf(p)];
}

int TaskPlanner::getMinStartDelay(Point p, int start_delay) const {
    // For a cell busy until 500, a start at 200 gives 300, and a start at 600 gives 0.
    return std::max(0, getTime(p) - start_delay);
}

int TaskPlanner::getMinStartDelay(const StateChange& task) const {
    return task.noPoint ? 0 : getMinStartDelay(task.point, task.startTime);
}

int TaskPlanner::getMinStartDelay(const StateChanges& tasks, int pause_before_start) const {
    if (noAnimationMode) {
        return 0;
    }
    int delay = 0;
    for (const auto& task : tasks) {
        // The largest delay holds for the whole group, which keeps the times between its records
        // unchanged.
        delay = std::max(delay, getMinStartDelay(*task));
    }
    // The pause is added even when no cell is busy: pause 100 and delay 300 give 400.
    return pause_before_start + delay;
}

int TaskPlanner::getMinStartDelayDictionary(const PointMap<Timeframe>& active_points) const {
    if (noAnimationMode) {
        return 0;
    }
    int delay = 0;
    for (const auto& [point, timeframe] : active_points) {
        delay = std::max(delay, getMinStartDelay(point, timeframe.from));
    }
    return delay;
}

void TaskPlanner::addTasksWithDelayAsLastTimeframe(int start_delay, const StateChanges& tasks) {
    if (noAnimationMode) {
        return;
    }
    AnimationInterface* view = algorithm.animation.get();
    for (const auto& task : tasks) {
        // Changes the record itself, so adding the same record twice would shift it twice. The end
        // times below already include the shift.
        task->startTime += start_delay;
        if (!task->noPoint) {
            applyLastTimeframe(task->point, {task->startTime, task->endTime()},
                               task->isBlockingTask);
        }
        if (const Fruit* piece = task->argument ? task->argument->newPiece() : nullptr) {
            arrivals_[piece->ID] = task->endTime();
        }
        if (view) {
            view->addStateChange(task);
        }
    }
}

void TaskPlanner::addTaskWidthDelayAndCustomTimeframes(
    int start_delay, const Shared<StateChange>& task,
    const PointMap<Timeframe>& custom_timeframes) {
    if (noAnimationMode) {
        return;
    }
    task->startTime += start_delay;
    // The spans are relative like the record's start and get the same shift. The record's own
    // point and end are not entered, so the spans must cover its whole run.
    for (const auto& [point, timeframe] : custom_timeframes) {
        applyLastTimeframe(point, {timeframe.from + start_delay, timeframe.to + start_delay},
                           task->isBlockingTask);
    }
    if (AnimationInterface* view = algorithm.animation.get()) {
        view->addStateChange(task);
    }
}

void TaskPlanner::applyLastTimeframe(Point p, Timeframe timeframe, bool is_blocking_task) {
    // A record that does not block leaves the cell's time alone, but the end marker still waits
    // for it.
    if (is_blocking_task) {
        waitOf(p) = timeframe.to;
    }
    lastTaskEndFrame = std::max(lastTaskEndFrame, timeframe.to);
}

void TaskPlanner::startAnimation() {
    if (AnimationInterface* view = algorithm.animation.get()) {
        // With the last end at 1200, the marker comes at 1250.
        view->addStateChange(StateChange::createNoPoint(SystemStates::AnimationEnd, 0,
                                                        lastTaskEndFrame + animationEndAfterLast, 0,
                                                        nullptr, true));
        view->startAnimation();
    }
    algorithm.onAnimationCalculationEnded();

    // Start times count from the start of an action, so the next one begins at zero. The reset
    // follows the callback above, which can still read this action's times.
    lastTaskEndFrame = 0;
    std::fill(cellsWait_.begin(), cellsWait_.end(), 0);
    outsideWait_.clear();
    arrivals_.clear();
}

} // namespace match3
