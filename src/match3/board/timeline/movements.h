#pragma once

#include "match3/board/model/fruit.h"
#include "match3/board/timeline/state_change.h"
#include "match3/board/timeline/timeframe.h"
#include "match3/fwd.h"

namespace match3 {

// Argument of a swap's two records.
struct SwipeTaskArgument : StateArgument {
    bool isSwipeFrom = false; // this half started the swap
    PointPtr swipeToPointPtr; // where this half's piece goes
};

// Argument of a falling piece's record: the cells it passes, cut into straight segments. A segment
// begins with the cell in which the one before it ended.
struct FallDownMovement : StateArgument {
    List<PointList> segments;
    List<Timeframe> segmentsTiming;  // one for each segment
    List<int> portalSegment;         // segments that end in a portal's entrance
    PointMap<Timeframe> pointDelays; // when the piece claims which cell
    Shared<Fruit> moveFruit;
    Shared<Fruit> newFruit; // the same piece when it has just entered the board
    Point newFruitPoint;
    Point finalPoint;
    Point startPoint;
    Timeframe fullTime;
    bool lastDiagonal = false;
    bool _smoothly_appearing = false;

    // Widens the cell's span, so that it holds the new one as well.
    void addPointTimeframe(Point p, Timeframe newTimeframe);
};

} // namespace match3
