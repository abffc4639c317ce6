#pragma once

#include "match3/board/host/algorithm_extension.h"
#include "match3/board/timeline/state_change.h"
#include "match3/features/base/hit.h"
#include "match3/features/base/standart_layers.h"
#include "match3/fwd.h"

#include <optional>
#include <vector>

namespace match3 {

// Argument of the records of a changed layer.
struct Layers_DetonationInfo : StateArgument {
    int layerId = 0;
    int layerDiff = 0; // negative: removed
    bool showNewImmediate = false;
    bool showDetonationEffect = true;
    Shared<MultiLayer> multiLayer; // or null
};

// Argument of a layer's record on its way to another cell.
struct MovingLayer_Task : StateArgument {
    MovingLayer_Task(Point from, Point to) : from(from), to(to) {}

    Point from;
    Point to;
};

inline const Effect<StandartLayers::Config> LayersEffect{"Layers"};

// One kind of layer in one game.
//
// A hit first asks canLayerDetonate (canRemoveMultiLayer), then takes one layer away. Top layers
// shield what is below: a hit on them reaches neither piece nor bottom layers. Where several kinds
// lie on a cell, the one registered first that accepts the hit loses a layer.
//
// Kinds override the hooks below. What they remember of a game belongs into an InPlay record.
class Layers_AlgorithmExtension : public AlgorithmExtension {
public:
    explicit Layers_AlgorithmExtension(const StandartLayers::Config& config);

    const StandartLayers::Config& config;
    const int layerId;

    struct Added {
        int layers = 1;
        bool removeFruit = false;       // the cell's piece goes
        bool notify_statistics = false; // the solver counts them
    };
    // For features that change layers themselves; not for kinds that span cells.
    virtual void addLayerSinglePoint(const Hit& at, Added added);
    void removeLayerSinglePoint(const Hit& at, int layers_diff, bool notify_statistics = false);
    // One layer into each cell, each in a detonation of its own that starts when the cell is free.
    void addLayer(int delay, const PointList& points, Added added);

    PointList getLayerPoints() const; // the cells that have any, column by column

    int getId() const override { return config.extensionId; }
    void init() override; // those that override it call it first
    std::vector<LayerDetonationCalculator> getBottomLayersCalculator() override;
    std::vector<LayerDetonationCalculator> getTopLayersCalculator() override;
    Effects getAnimationExtensions() override;

protected:
    using LayerResult = std::optional<LayerDetonationResult>;

    ShuffleMatch3Core* core = nullptr;
    DefaultSwipeCombos* standartCombinations = nullptr;

    // Whether a hit that the rules allow removes a layer.
    virtual bool canLayerDetonate(const Hit&) { return true; }
    virtual bool canRemoveMultiLayer(const Hit&, const MultiLayer&) { return true; }
    // The kind was hit, whether or not it loses a layer.
    virtual void onLayerUnderDetonation(const Hit&) {}
    virtual void onMultiLayerUnderDetonation(const Hit&, MultiLayer&) {}
    // It lost one. `remaining` are left in the cell; the multi-layer knows by itself.
    virtual void onLayerRemoved(const Hit&, int /*remaining*/) {}
    virtual void onMultiLayerRemoved(const Hit&, MultiLayer&) {}

private:
    LayerResult detonateLayer(int delay, FigureDetonation* info, Point point, Cell* cell,
                              bool is_neighboor);
    LayerResult detonateMultiLayer(const Hit& hit);
    bool refuses(const Hit& hit) const;
    LayerResult removeLayerIternal(const Hit& hit, int layers_diff);
    LayerResult removeMultiLayerIternal(const Hit& hit, MultiLayer& layer, int layers_diff);

    LayerResult removedResult() const;
    Shared<Layers_DetonationInfo> changed(int layerDiff) const;
    void collectAim(const Hit& hit);
};

} // namespace match3
