/*
 * Keeps the bookkeeping of one detonation while other code works through it. The constructor
 * derives the cells and the centre from the figure; after that, delays, locks, scores and view
 * records are gathered by cell. Repeated reports for a cell are merged: the smallest delay, the
 * first lock and the first colour stay, while scores add up. At the end getAllAnimationTasks
 * flattens the records into one list.
 */
#include "match3/board/core/figure_detonation.h"

#include <algorithm>

namespace match3 {

namespace {

bool contains(const PointList& points, Point p) {
    return std::find(points.begin(), points.end(), p) != points.end();
}

} // namespace

// The members are initialised in the order of their declaration, so figurePoints and figureCenter
// read the member after the argument has been moved into it. The figure needs a line, or it has no
// centre.
FigureDetonation::FigureDetonation(Figure figure_)
    : detonationId(_id++), figure(std::move(figure_)),
      figurePoints(Figure::getPointsInFigure(figure)),
      figureCenter(Figure::getFigureCenter(figure)) {}

FigureDetonation::~FigureDetonation() = default;

Shared<FigureDetonation> FigureDetonation::createFromPoint(Point p) {
    return make<FigureDetonation>(Figure::createFromPoint(p, 0));
}

// A real figure with one cell far off the board, because the constructor needs a line to find a
// centre.
Shared<FigureDetonation> FigureDetonation::createEmpty() { return createFromPoint({-1000, -1000}); }

// A cell that nobody has claimed is locked for nobody, and a claimed one is open to its own lock.
bool FigureDetonation::isPointLocked(Point p, int lock_id) const {
    const int* lock = pointLocks.find(p);
    return lock && *lock != lock_id;
}

// Cells claimed earlier keep their lock. If the first expansion gets lock 1 and the second gets 2,
// a cell in both stays with 1 and isPointLocked(p, 2) is true.
int FigureDetonation::lockExpansionPoints(const PointMap<int>& expansion) {
    int lock = NextExpansionId++;
    for (const auto& [p, delay] : expansion) {
        if (!pointLocks.contains(p)) {
            pointLocks.add(p, lock);
        }
    }
    return lock;
}

bool FigureDetonation::isPointInDetonation(Point p) const {
    return nearbyDelay.contains(p) || isProcessed(p) || contains(figurePoints, p);
}

bool FigureDetonation::isProcessed(Point p) const { return contains(processedPoints, p); }

bool FigureDetonation::isProcessedNeighboor(Point p) const {
    return contains(processedNeigboors, p);
}

// The stamp ties the record to this detonation, whichever cell it is filed under.
void FigureDetonation::addAnimationAction(Point p, Shared<StateChange> action) {
    action->detonationId = detonationId;
    animationActions[p].push_back(std::move(action));
}

StateChanges FigureDetonation::getAllAnimationTasks() const {
    StateChanges all;
    std::size_t count = 0;
    for (const auto& [p, actions] : animationActions) {
        count += actions.size();
    }
    all.reserve(count);
    for (const auto& [p, actions] : animationActions) {
        all.insert(all.end(), actions.begin(), actions.end());
    }
    return all;
}

ScorePoint* FigureDetonation::getPointScore(Point p) const { return scores.get(p); }

// Scores for a cell add up in one ScorePoint, but the colour comes from the first call that brings
// a piece; a null one leaves the place open for a later call.
void FigureDetonation::addPointScore(Point p, int score, Shared<Fruit> color) {
    Shared<ScorePoint>& cell = scores[p];
    if (!cell) {
        cell = make<ScorePoint>();
        cell->point = p;
    }
    cell->score += score;
    if (!cell->colorFromFruit) {
        cell->colorFromFruit = std::move(color);
    }
}

int FigureDetonation::getNearbyDelay(Point p) const {
    const int* delay = nearbyDelay.find(p);
    return delay ? *delay : NotNearby;
}

// Reports of 300 and then 200 leave 200, and so does the reverse order. A delay of NotNearby or
// more makes no entry, so the cell doesn't count as part of the detonation.
void FigureDetonation::setNearbyDelayPoint(Point p, int delay) {
    if (int* known = nearbyDelay.find(p)) {
        *known = std::min(*known, delay);
    } else if (delay < NotNearby) {
        nearbyDelay.add(p, delay);
    }
}

} // namespace match3
