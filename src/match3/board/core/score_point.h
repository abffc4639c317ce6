#pragma once

#include "match3/board/model/fruit.h"
#include "match3/board/timeline/state_change.h"

namespace match3 {

// What one cell earns in a detonation; the argument of its score record.
struct ScorePoint : StateArgument {
    Point point;
    Shared<Fruit> colorFromFruit; // the piece that gives the effect its colour
    int score = 0;
};

} // namespace match3
