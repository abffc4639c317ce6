#pragma once

#include "engine/values/ref.h"
#include "match3/board/core/core_stage.h"
#include "match3/board/host/in_play.h"
#include "match3/board/host/user_input.h"
#include "match3/board/model/point.h"
#include "match3/fwd.h"

#include <functional>

namespace match3 {

struct InputInPlay {
    PointPtr click_point; // the selected cell
};

// Taps: the first selects a cell, one on a neighbour of the selection swaps the two. While a
// booster is armed, a tap applies it.
class Core_Input : public CoreStage, public InPlay<InputInPlay> {
public:
    using HookPointPtr = std::function<void(PointPtr)>;
    using InPlay::InPlay;

    Ref<ShuffleMatch3Input> user_input;
    HookPointPtr hook_setClickPoint; // told every new selection

    void setUserInput(ShuffleMatch3Input* input);

    void click(Point point);
    void setClickPoint(PointPtr point);
    bool canClickOnPoint(Point t_p) const;
    static bool isPointsNearBy(Point a, Point b);

    void enableSwipe();
    void disableSwipe();
    void startTrackingTouch();
    void stopTrackingTouch();
};

} // namespace match3
