#pragma once

#include "match3/board/memory/shared.h"
#include "match3/board/model/point.h"
#include "match3/fwd.h"

namespace match3 {

// The rules of one kind of layer: an obstacle or cover that lies on a cell, above or under its
// piece.
struct LayerInfo {
    bool blockMovement = false;           // the piece can neither be swapped nor fall
    bool blockDetonation = false;         // the piece is neither matched nor detonated
    bool allowFruitBelow = true;          // a piece may stand in the cell
    bool allowNeigboorDetonation = false; // a detonation next to it removes a layer, too
    bool isTopLayer = false;
    bool isBottomLayer = false;
    float solverScoreCreate = 0;              // how much the solver minds one more
    float solverScoreRemove = 0;              // how much the solver and the x-four like one less
    int layerId = 0;                          // given at registration
    bool isMultiLayer = false;                // one layer spans several cells, see MultiLayer
    bool isMultiLayerTreatedAsSingle = false; // one hit removes all that is left of it
    bool shouldPropagateDetonation = false;   // a hit that removed it goes on to the next layer
};

// One layer object that covers several cells, which all hold the same one.
class MultiLayer : public Counted {
public:
    MultiLayer() : ID(NextID++) {}

    static inline int NextID = 1;

    PointList points;
    int layers = 0;           // how many hits it still takes
    int lastDetonationId = 0; // a detonation removes one layer, however many of the cells it hits
    int ID;

    // Entries that are no [x, y] are left out.
    void readPointsFromJSON(const JSONArray& js_points);
    Shared<MultiLayer> clone() const { return Shared<MultiLayer>(new MultiLayer(*this)); }

private:
    MultiLayer(const MultiLayer&) = default;
};

} // namespace match3
