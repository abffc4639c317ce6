#pragma once

#include "match3/board/core/figure.h"
#include "match3/board/core/score_point.h"
#include "match3/board/level/extension_records.h"
#include "match3/board/memory/shared.h"
#include "match3/board/model/cell.h"
#include "match3/board/timeline/state_change.h"
#include "match3/fwd.h"

namespace match3 {

// The working record of one detonation: the cells that it has handled and has still to reach, what
// takes the place of removed pieces, and the records for the view, by cell. It is made, filled and
// handed to Core_CalculateDetonation::sendToAnimation, which places its records in time; after that
// only these remain.
class FigureDetonation : public Counted {
public:
    explicit FigureDetonation(Figure figure_);
    ~FigureDetonation();
    static Shared<FigureDetonation> createFromPoint(Point p);
    static Shared<FigureDetonation> createEmpty(); // for records that belong to no figure

    const int detonationId;
    Figure figure;
    PointList figurePoints; // the figure's cells, crossings first
    Point figureCenter;     // placers move it to the special piece they make
    Shared<Fruit> figureCenterFruit;
    int figureScore = 0;

    // The records must wait until what falls into the cells above has landed.
    bool waitUntilMovedownDoneBeforeDetonation = false;

    PointList processedPoints;    // hit themselves
    PointList processedNeigboors; // reached as neighbours, or have lost a layer
    PointMap<int> nearbyDelay;    // neighbours to reach, with the smallest delay
    PointMap<int> pointLocks;     // which expansion claimed a cell first
    PointMap<Shared<Fruit>> replaceFruitsDuringDetonation; // special pieces promised to cells
    PointMap<Shared<ScorePoint>> scores;
    PointMap<StateChanges> animationActions;
    // Copies of cells, taken just before their top layer was hit.
    PointMap<Cell> detonatedTopLayersBeforeDetonation;

    // What an extension remembers of a detonation, under an id that it took once.
    static int getExtensionId() { return nextExtensionId++; }
    template <class T> T* getExtensionInfo(int id) { return extensionInfo_.get<T>(id); }

    bool isMainFigureColor(Point, int color) const { return color == figure.mainColor; }

    // Lock 0 are the figure's own cells.
    bool isPointLocked(Point p, int lock_id) const;
    int lockExpansionPoints(const PointMap<int>& expansion);

    bool isPointInDetonation(Point p) const;
    bool isProcessed(Point p) const;
    bool isProcessedNeighboor(Point p) const;
    void markProcessed(Point p) { processedPoints.push_back(p); }

    void addAnimationAction(Point p, Shared<StateChange> action);
    StateChanges getAllAnimationTasks() const;

    ScorePoint* getPointScore(Point p) const;
    void addPointScore(Point p, int score, Shared<Fruit> color);
    void addFigureScore(int score) { figureScore += score; }

    Shared<Fruit> getReplacementFruit(Point p) const {
        return replaceFruitsDuringDetonation.get(p);
    }

    static constexpr int NotNearby = 90000000;
    int getNearbyDelay(Point p) const;
    void setNearbyDelayPoint(Point p, int delay); // the smaller one stays
    template <class Points> void setNearbyDelay(const Points& points, int delay) {
        for (Point p : points) {
            setNearbyDelayPoint(p, delay);
        }
    }

private:
    static inline int nextExtensionId = 0;
    static inline int _id = 1;

    int NextExpansionId = 1;
    ExtensionRecords extensionInfo_;
};

// What a piece calculator has done.
struct FruitDetonationResult {
    explicit FruitDetonationResult(Shared<Fruit> removed_fruit)
        : removedFruit(std::move(removed_fruit)) {}

    bool removeBottomLayer = false;
    bool propagateToNeighboors = false;
    int propagateToNeighboorsDelay = 0;
    Shared<Fruit> removedFruit;
    Shared<FigureDetonation> info; // the detonation that a conditional piece made for itself
};

// What a layer calculator has done.
struct LayerDetonationResult {
    explicit LayerDetonationResult(int layer_id) : layerId(layer_id) {}

    bool layerRemoved = true;
    bool allowPropagation = false; // the next calculator is asked, too
    int layerId;
};

} // namespace match3
