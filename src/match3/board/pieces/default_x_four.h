#pragma once

#include "match3/board/core/figure_detonation.h"
#include "match3/fwd.h"

#include <functional>
#include <optional>

namespace match3 {

// X-fours: made from a square, they fly to the most valuable cell and hit it.
class Default_XFour {
public:
    static constexpr int DETONATION_TIME = 180;
    static constexpr int OneCellFlyTime = 220;

    Default_XFour(Algorithm* algorithm, ComboUtils* comboUtils);

    // Set by a feature that is helped by hits on cells without layers: whether this start cell's
    // x-four should look for one.
    std::function<bool(Point start)> prefersFreeCells;

    void placeXFourInFigure(FigureDetonation* info);
    bool tryToPlaceXFourInPoint(Point p, FigureDetonation* info);
    std::optional<FruitDetonationResult> xFourFruit(int delay, FigureDetonation* info, Point p,
                                                    Cell* cell);
    bool comboProcessor(const SwipeInfo& swipe, bool detonate);

    PointList getExcludedPoints(const FigureDetonation* info) const;
    PointPtr getPointToApplyXFour(const PointList& excluded, Point start) const;
    static int getCellScore(const Cell* cell, const List<int>& aimColours, bool bonusForFreeCell);
    static float getPointDistance(Point a, Point b);
    void simpleDetonation(int delay, Point centre, Point other);

private:
    Algorithm* algorithm;
    ComboUtils* comboUtils;
};

} // namespace match3
