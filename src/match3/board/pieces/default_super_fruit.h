#pragma once

#include "match3/board/core/figure_detonation.h"
#include "match3/board/host/hooks.h"
#include "match3/fwd.h"

#include <functional>
#include <optional>

namespace match3 {

// Super pieces: made from five in a row, they send a ray to every piece of one colour. Swapped with
// a line or a bomb they turn that colour's pieces into such first, which then go off one after
// another.
class Default_SuperFruit {
public:
    // With the point, the delay, the super piece's cell and the detonation.
    using BeforeReplacePointCallback = CallbackChain<Point, int, Point, FigureDetonation*>;
    using FruitReplacement = std::function<Shared<Fruit>(int detonationDelay)>;

    static constexpr int CreateSuperScore = 0;
    static constexpr int DetonateSuperScore = 1;
    static constexpr int SuperDetonate = 800;
    static constexpr int SuperDefaultRayDetonationTime = 700;
    static constexpr int SuperDetonateOtherStartTime = 625;
    static constexpr int SuperDetonateOtherPulseTime = 800;
    static constexpr int SuperDetonateOtherEndTime = 375;
    static constexpr int MinDelayBetweenSuperFruitRays = 20;
    static constexpr int SuperReplaceTime = 100;

    Default_SuperFruit(Algorithm* algorithm, ComboUtils* comboUtils);

    DetonationCallback beforeSuperFruitDetonationCallback;
    DetonationCallback afterSuperFruitDetonationCallback;
    BeforeReplacePointCallback beforeReplacingPoint;

    void placeSuperInFigure(FigureDetonation* info);
    static std::optional<Line> findLineForSuper(const Figure& figure);
    std::optional<FruitDetonationResult> superFruit(int delay, FigureDetonation* info, Point p,
                                                    Cell* cell);
    bool comboProcessor(const SwipeInfo& swipe, bool detonate);

    // Without `info` a detonation of its own is made; without `replacement` the targets are hit.
    void detonateSuperTargets(int delay, Point centre, const PointList& targets,
                              Shared<FigureDetonation> info, const FruitReplacement& replacement,
                              bool autostart, bool isDetonateAllFruits);
    void detonateSuperTargetsWithMaxColor(int delay, Point p, Shared<FigureDetonation> info,
                                          bool autostart);
    void detonateSuperTargetsWithColor(int delay, Point p, int colour,
                                       const FruitReplacement& replacement);
    void detonateSuperAll(int delay, Point main, Point second);

    SmallMap<int, PointList> groupFruitsByColor() const;
    PointList findMaxFruitsOnTable() const;
    PointMap<int> getSuperDetonationDelay(int delay, Point centre, const PointList& targets) const;
    static float getSuperRayScale(Point centre, Point p);

    FruitReplacement getLineReplacement(Shared<Fruit> colourSource) const;
    FruitReplacement getBombReplacement(Shared<Fruit> colourSource) const;
    Shared<Fruit> replaceWithLine(const Fruit* colourSource, int detonationDelay) const;
    Shared<Fruit> replaceWithBomb(const Fruit* colourSource, int detonationDelay) const;

private:
    static int rayTime(Point centre, Point p);
    // When each target's ray, and its glow if it has one, has ended.
    PointMap<int> addSuperRayAnimationTasks(FigureDetonation* info, Point centre,
                                            const PointMap<int>& starts, bool glows) const;
    void replaceAndDetonateSuperPoints(int delay, FigureDetonation* info, Point centre,
                                       const PointMap<int>& ends,
                                       const FruitReplacement& replacement) const;

    Algorithm* algorithm;
    ComboUtils* comboUtils;
};

} // namespace match3
