#pragma once

#include "match3/board/model/point.h"
#include "match3/board/timeline/state_change.h"
#include "match3/board/timeline/timeframe.h"
#include "match3/fwd.h"

#include <map>
#include <vector>

namespace match3 {

// Places the records of an action in time.
//
// The stages compute a whole action at once, in groups of records that know only their times among
// themselves. The planner shifts each group so that it starts when the cells it touches are free,
// and hands the records straight to the view. It remembers one number a cell, the time until which
// the cell is busy: the end of the blocking record that came last, not the latest end. So a cell may
// be free before the piece that it shall hold has come; whoever moves that piece asks for it, too.
class TaskPlanner {
public:
    static constexpr int animationEndAfterLast = 50;

    explicit TaskPlanner(Algorithm& algorithm) : algorithm(algorithm) {}

    bool noAnimationMode = false; // simulated moves record nothing
    int lastTaskEndFrame = 0;     // the latest end on any cell so far

    int getLastTaskEndTime() const { return lastTaskEndFrame; }
    int getTime(Point p) const;               // until when the cell is busy
    int getArrival(const Fruit& piece) const; // 0 unless this action puts it into its cell

    // How much later something must start because its cells are still busy.
    int getMinStartDelay(Point p, int start_delay) const;
    int getMinDelayForPoint(Point p, int startDelay) const {
        return getMinStartDelay(p, startDelay);
    }
    int getMinStartDelay(const StateChange& task) const;
    int getMinStartDelay(const StateChanges& tasks, int pause_before_start) const;
    int getMinStartDelayDictionary(const PointMap<Timeframe>& active_points) const;

    void addTasksWithDelayAsLastTimeframe(int start_delay, const StateChanges& tasks);
    // For a record that passes several cells: these are kept busy for their own spans.
    void addTaskWidthDelayAndCustomTimeframes(int start_delay, const Shared<StateChange>& task,
                                              const PointMap<Timeframe>& custom_timeframes);
    void applyLastTimeframe(Point p, Timeframe timeframe, bool is_blocking_task);

    // Adds the end marker and lets the view play.
    void startAnimation();

private:
    int& waitOf(Point p);

    Algorithm& algorithm;
    std::vector<int> cellsWait_;  // by the cell's place in the table
    PointMap<int> outsideWait_;   // records may concern places outside the grid
    std::map<int, int> arrivals_; // of new pieces, by their IDs
};

} // namespace match3
