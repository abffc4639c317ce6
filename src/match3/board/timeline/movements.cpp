/*
 * Merges the spans in which a falling piece claims a cell.
 */
#include "match3/board/timeline/movements.h"

#include <algorithm>

namespace match3 {

void FallDownMovement::addPointTimeframe(Point p, Timeframe newTimeframe) {
    if (Timeframe* claimed = pointDelays.find(p)) {
        // 100 to 200 and 300 to 400 become 100 to 400, gap included.
        claimed->from = std::min(claimed->from, newTimeframe.from);
        claimed->to = std::max(claimed->to, newTimeframe.to);
    } else {
        pointDelays.add(p, newTimeframe);
    }
}

} // namespace match3
