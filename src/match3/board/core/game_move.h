#pragma once

#include "match3/board/model/point.h"
#include "match3/fwd.h"

#include <utility>

namespace match3 {

// A move that the player could make.
struct GameMove {
    GameMove() = default;
    GameMove(Point swipe, Point to, PointList detonate = {}, bool combo = false,
             bool showArrow = false, PointList highlight = {})
        : swipe(swipe), to(to), detonate(std::move(detonate)), highlight(std::move(highlight)),
          combo(combo), showArrow(showArrow) {}

    Point swipe; // the piece that moves
    Point to;    // the neighbour it moves into
    PointList detonate;
    PointList highlight;
    bool combo = false;
    bool showArrow = false;
    int score = 0;
    float scoreFloat = 0;
};

using GameMoves = List<GameMove>;

} // namespace match3
