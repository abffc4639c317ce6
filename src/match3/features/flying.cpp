/*
 * Sends flyers to random cells once in a player's move. The shared extension handles timing,
 * pairing and the flight itself; its two subclasses decide where a flyer may land and what happens
 * to the cell it leaves. One kind detonates that cell, the other puts an obstacle there unless it
 * was hit beforehand. The start callback arms the flight and the first detonation step uses it up.
 */
#include "match3/features/flying.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/base/layers_algorithm_extension.h"
#include "match3/features/replacement.h"

#include <algorithm>
#include <utility>

namespace match3 {

namespace {

constexpr int StartDelay = 100;
constexpr int OneCellFlyTime = 300;

struct FlyingInPlay {
    bool is_going_to_fly = false; // in the first cycle that detonates something
};

class FlyingLayer_AlgorithmExtension : public Layers_AlgorithmExtension {
public:
    explicit FlyingLayer_AlgorithmExtension(const FlyingLayerFeature& kind)
        : Layers_AlgorithmExtension(kind.config), kind(kind) {}

    std::vector<DetonationStartCallback> getDetonationStartCallbacks() override {
        // The flag survives starts that the player did not cause, while onStart is called for
        // every start.
        return {[this](bool user_initiated) {
            play.is_going_to_fly |= user_initiated;
            onStart();
        }};
    }
    std::vector<DetonationStepCallback> getDetonationStepCallbacks() override {
        return {[this](int) {
            // Taken back before the flight, so later steps of the same move do not launch the
            // flyers again. The result tells whether this step launched them.
            bool flies = std::exchange(play.is_going_to_fly, false);
            if (flies) {
                flyAll();
            }
            return flies;
        }};
    }
    Effects getAnimationExtensions() override { return {FlyingLayerEffect(kind)}; }

private:
    virtual void onStart() {}
    virtual bool canFlyToCell(const Cell& cell) const = 0;
    virtual void onLayerStartingFlying(const Hit& from) = 0;

    // Both lists are made before the first flight, so no flyer moves twice and none lands on a
    // cell that another held at the outset. With five flyers and three free cells, the first three
    // fly and two stay.
    void flyAll() {
        PointList old = getLayerPoints();
        PointList free;
        algorithm->table->forEach([&](const Cell* cell, Point p) {
            if (cell->getLayer(layerId) == 0 && canFlyToCell(*cell)) {
                free.push_back(p);
            }
        });
        URandom::shuffleArray(free);
        for (std::size_t i = 0; i < std::min(old.size(), free.size()); ++i) {
            fly(old[i], free[i]);
        }
    }

    void fly(Point from, Point to) {
        Table& table = *algorithm->table;
        auto info = FigureDetonation::createFromPoint(from);
        // Time grows with distance, and the fraction is cut off: a distance of 1.5 gives 450.
        int duration = static_cast<int>(distance(Vec2(from), Vec2(to)) * OneCellFlyTime);
        info->addAnimationAction(from,
                                 StateChange::create(kind.StateFlyPerformFly, from, duration, 0, 0,
                                                     make<MovingLayer_Task>(from, to), false));
        Hit start{0, info, from, table.getCell(from)};
        removeLayerSinglePoint(start, 1);
        addLayerSinglePoint({duration, info, to, table.getCell(to)}, {});
        // Called after the layer has left, so that the subclass deals with the cell without its
        // flyer, and before the record is sent, so that whatever it adds to the record goes along.
        onLayerStartingFlying(start);
        core->calculateDetonation.sendToAnimation(info, StartDelay);
    }

    const FlyingLayerFeature& kind;
    InPlay<FlyingInPlay> play{this};
};

class PositiveFlying_AlgorithmExtension : public FlyingLayer_AlgorithmExtension {
public:
    using FlyingLayer_AlgorithmExtension::FlyingLayer_AlgorithmExtension;

private:
    // A shown cell will do, even an empty one, unlike for the other kind.
    bool canFlyToCell(const Cell& cell) const override { return cell.showable; }
    void onLayerStartingFlying(const Hit& from) override {
        core->calculateDetonation.processFigurePoint(from.info, from.point, from.delay);
    }
};

// Has to stay above NegativeFlyingFeature, whose initialiser calls needs() on it: globals of one
// source file are constructed in the order they are written.
const Replacements replacements{{
    {Replacement::Chocolate},
    {Replacement::Beton, 3},
    {Replacement::Gum},
    {Replacement::Spiral},
}};

struct BeesInPlay {
    PointList bees_detonated_near; // in this move
};

class NegativeFlying_AlgorithmExtension : public FlyingLayer_AlgorithmExtension {
public:
    using FlyingLayer_AlgorithmExtension::FlyingLayer_AlgorithmExtension;

private:
    // Emptied at every start, so only hits since the latest one count when the flyers leave.
    void onStart() override { bees.bees_detonated_near.clear(); }
    void onLayerUnderDetonation(const Hit& hit) override {
        bees.bees_detonated_near.push_back(hit.point);
    }
    bool canFlyToCell(const Cell& cell) const override {
        return Cell::hasFruit(&cell) && !cell.blockMovement &&
               cell.fruit->type == FruitType::Normal;
    }
    // A flyer that was hit still flies, but leaves nothing behind. The comparison uses the cell it
    // started from, as the hits were noted there. Repeated entries do no harm, since only presence
    // matters.
    void onLayerStartingFlying(const Hit& from) override {
        const PointList& calmed = bees.bees_detonated_near;
        if (std::find(calmed.begin(), calmed.end(), from.point) == calmed.end()) {
            replacements.applyReplacement(*algorithm, from);
        }
    }

    InPlay<BeesInPlay> bees{this};
};

// Gives each subclass a plain function of one signature, which a Kind can carry before any feature
// object exists.
template <class Extension>
std::unique_ptr<AlgorithmExtension> create(const FlyingLayerFeature& kind) {
    return std::make_unique<Extension>(kind);
}

} // namespace

// The creator function is copied into the lambda because the Kind may be a temporary; the feature
// is captured by pointer, as the extension reads its flight state later.
FlyingLayerFeature::FlyingLayerFeature(const Kind& kind)
    : StandartLayers({
          .featureName = kind.featureName,
          .levelInfoField = kind.levelInfoField,
          .layerInfo = {.blockMovement = true, .blockDetonation = true, .isTopLayer = true},
          .noDetonation = true,
          .needs = kind.needs,
          .algorithmCreator =
              [this, create = kind.algorithmCreator](const Config&) { return create(*this); },
          .removeDuration = 1,
          .drawOrder = 400,
          .showNewImmediate = true,
          .showDetonationEffect = false,
      }) {}

// The state is made after the base init and must exist before the first flight uses it.
void FlyingLayerFeature::init() {
    StandartLayers::init();
    StateFlyPerformFly = config.stateId.createState(config.stateId.createTag());
}

FlyingLayerFeature PositiveFlyingFeature{{
    .featureName = "PositiveFlying",
    .levelInfoField = "positiveFlying",
    .needs = {},
    .algorithmCreator = create<PositiveFlying_AlgorithmExtension>,
}};

FlyingLayerFeature NegativeFlyingFeature{{
    .featureName = "NegativeFlying",
    .levelInfoField = "negativeFlying",
    .needs = replacements.needs(),
    .algorithmCreator = create<NegativeFlying_AlgorithmExtension>,
}};

} // namespace match3
