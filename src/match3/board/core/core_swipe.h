#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/host/in_play.h"
#include "match3/board/model/point.h"
#include "match3/fwd.h"

#include <optional>

namespace match3 {

// Where two pieces were swapped, for those who want to know where a new one should go.
struct SwipedPlaces {
    Point swipe; // where the player's finger came down
    Point to;
};

// The same with what lies there, for those who tell whether it is a combo.
struct SwipeInfo : SwipedPlaces {
    Cell* swipeCell = nullptr;
    Cell* toCell = nullptr;
};

struct SwipeInPlay {
    std::optional<SwipedPlaces> lastSwipeInfo;
};

// Swaps two neighbouring pieces, and back when nothing came of it.
class Core_Swipe : public CoreStage, public InPlay<SwipeInPlay> {
public:
    using InPlay::InPlay;

    // The player's swap and all that follows. False when the game has ended.
    bool swipe(Point table_first, Point table_second);

    void swipeAction(Point t1, Point t2);
    void swipeBack(Point t1, Point t2);

    const SwipedPlaces* getLastSwipeInfo() const {
        return lastSwipeInfo ? &*lastSwipeInfo : nullptr;
    }
    void clearLastSwipeInfo() { lastSwipeInfo.reset(); }

private:
    void planSwipe(int state, Point t1, Point t2, Cell* cell1, Cell* cell2);
    void _swipeFruits(Cell* cell1, Cell* cell2);
};

} // namespace match3
