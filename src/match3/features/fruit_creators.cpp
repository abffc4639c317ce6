/*
 * Runs the plants that throw pieces. A hit reaches one handler, which reads the cell's layer count
 * as the plant's stage and either adds a layer or throws and goes back to the first stage. Each
 * throw is entered on the hit's timeline twice, as a piece put into its target cell and as a
 * flight to be drawn, and both are timed from the same start so that they end together.
 */
#include "match3/features/fruit_creators.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/default_swipe_combos.h"
#include "match3/features/base/layers_algorithm_extension.h"

#include <algorithm>

namespace match3 {

namespace {

// A plant with 3 layers is full-grown. From 1 layer two hits bring it to 3; the next one throws
// and takes 2 away, which leaves 1, so a throw never clears the plant from its cell.
constexpr int stepsBeforeCreation = 3;
constexpr int StartDelay = 100;
constexpr int OneCellFlyTime = 200;

// What plants throw can match beside them and make them throw again. Where many stand close together
// that never ends, so after so many cycles of an action, more than play needs, they ignore hits.
constexpr int mostCycles = 100;

class FruitCreator_AlgorithmExtension : public Layers_AlgorithmExtension {
public:
    explicit FruitCreator_AlgorithmExtension(const FruitCreatorFeature& kind)
        : Layers_AlgorithmExtension(kind.config), kind(kind) {}

    Effects getAnimationExtensions() override {
        return {LayersEffect(config), FruitCreatorEffect(kind)};
    }

private:
    void onLayerUnderDetonation(const Hit& hit) override {
        if (core->gameRunner.mainLevelFinished || core->detonation.cycles > mostCycles) {
            return;
        }
        int stage = hit.cell->getLayer(layerId);
        if (stage < stepsBeforeCreation) {
            addLayerSinglePoint(hit, {.notify_statistics = true});
        } else if (stage == stepsBeforeCreation) {
            createFruits(hit);
            removeLayerSinglePoint({hit.delay + StartDelay, hit.info, hit.point, hit.cell},
                                   stage - 1);
        }
    }

    void createFruits(const Hit& hit) {
        PointList candidates = getCandidates(*hit.info);
        // Shuffling first and cutting after gives different cells, so no two pieces of one throw
        // go to the same one. With fewer candidates than createFruits all of them are used; with
        // none the plant still starts again.
        URandom::shuffleArray(candidates);
        if (candidates.size() > static_cast<std::size_t>(kind.createFruits)) {
            candidates.resize(static_cast<std::size_t>(kind.createFruits));
        }
        for (Point to : candidates) {
            throwFruit(hit, to);
        }
    }

    PointList getCandidates(const FigureDetonation& info) const {
        PointList candidates;
        algorithm->table->forEach([&](const Cell* cell, Point p) {
            if (Cell::hasFruit(cell) && cell->fruit->type == FruitType::Normal &&
                cell->fruit->color != kind.color && !info.isPointInDetonation(p)) {
                candidates.push_back(p);
            }
        });
        return candidates;
    }

    void throwFruit(const Hit& hit, Point to) {
        auto placed = createByTemplate();
        core->solver.onFruitCreated(placed);
        int start = hit.delay + StartDelay;
        // A target 3 cells away takes 600. With a hit at delay 200 the flight starts at 300, and
        // the piece is put into its cell at 900, just as the flight ends.
        int duration = static_cast<int>(distance(Vec2(hit.point), Vec2(to)) * OneCellFlyTime);
        standartCombinations->addCustomFruit(placed, start + duration, hit.info, to,
                                             algorithm->table->getCell(to));
        // The flight gets a second piece with an id of its own, so what is drawn on the way is not
        // the object that goes onto the board.
        auto task = make<FruitCreator_Task>(hit.point, to, createByTemplate());
        hit.info->addAnimationAction(hit.point, StateChange::create(kind.StateFlyPerformFly,
                                                                    hit.point, duration, start, 0,
                                                                    std::move(task), false));
        hit.info->markProcessed(to); // the new piece stays
    }

    Shared<Fruit> createByTemplate() const {
        return make<Fruit>(algorithm->NextID(), kind.color, FruitType::Normal,
                           FruitLineDirection::None);
    }

    const FruitCreatorFeature& kind;
};

} // namespace

FruitCreatorFeature::FruitCreatorFeature(const Kind& kind)
    : StandartLayers({
          .featureName = kind.featureName,
          .levelInfoField = kind.levelInfoField,
          .layerInfo = {.blockMovement = true,
                        .blockDetonation = true,
                        .allowFruitBelow = false,
                        .isTopLayer = true,
                        .solverScoreCreate = 1.5F},
          .noDetonation = true,
          .algorithmCreator =
              [this](const Config&) {
                  // The extension keeps a reference to this feature, not a copy, so the feature
                  // has to stay where it is for as long as the extension lives.
                  return std::make_unique<FruitCreator_AlgorithmExtension>(*this);
              },
          .removeDuration = 250,
          .drawOrder = 400,
      }),
      createFruits(kind.createFruits), color(kind.color) {}

void FruitCreatorFeature::init() {
    StandartLayers::init();
    StateFlyPerformFly = config.stateId.createState(config.stateId.createTag());
}

} // namespace match3
