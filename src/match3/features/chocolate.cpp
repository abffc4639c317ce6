/*
 * Grows chocolate by one cell after a player's move that removed none. The start callback opens a
 * move, onLayerRemoved notes a loss during it, and the finish callback closes it and calls
 * placeNewChocolate if there was no loss. Makers have no growth code of their own: the chocolate
 * extension looks up their layer and treats them as further sources.
 */
#include "match3/features/chocolate.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/base/layers_algorithm_extension.h"

#include <utility>

namespace match3 {

namespace {

constexpr Point CellNeighbors[] = {{0, 1}, {0, -1}, {1, 0}, {-1, 0}};

struct ChocolateInPlay {
    bool has_chocolate = false;  // may be true for a move longer than there is any
    bool listening_move = false; // the player's move is running
    bool chocolate_detonated = false;
    // Set only when growth picks a cell, so it is empty until chocolate has grown for the first
    // time.
    PointPtr last_chocolate_created;
};

class Chocolate_AlgorithmExtension : public Layers_AlgorithmExtension {
public:
    using Layers_AlgorithmExtension::Layers_AlgorithmExtension;

    // The base init comes first, as the layer points are read right after it. Whether the level
    // has makers does not change in play, so that flag stays outside the play state.
    void init() override {
        Layers_AlgorithmExtension::init();
        play.has_chocolate = !getLayerPoints().empty();
        has_chocolate_maker = ChocolateMakerFeature.isOn(*algorithm->levelInfo);
    }
    std::vector<DetonationStartCallback> getDetonationStartCallbacks() override {
        return {[this](bool user_initiated) {
            // With neither chocolate nor a maker there is nothing to grow from, and the finish
            // callback then skips the search of the board.
            if (user_initiated && (play.has_chocolate || has_chocolate_maker)) {
                play.listening_move = true;
                play.chocolate_detonated = false;
            }
        }};
    }
    std::vector<DetonationFinishedCallback> getDetonationFinishedCallbacks() override {
        return {[this](bool has_something_detonated) {
            // The exchange comes first so that the move is closed whatever the other conditions
            // say.
            if (std::exchange(play.listening_move, false) && has_something_detonated &&
                !play.chocolate_detonated) {
                placeNewChocolate();
            }
            return false;
        }};
    }
    void addLayerSinglePoint(const Hit& at, Added added) override {
        Layers_AlgorithmExtension::addLayerSinglePoint(at, added);
        play.has_chocolate = true;
    }

private:
    void onLayerRemoved(const Hit&, int) override { play.chocolate_detonated = true; }

    // Tries the neighbours of the newest chocolate first. If that cell is no longer a source or
    // has no room around it, the list stays empty and the whole board is searched.
    void placeNewChocolate() {
        PointList candidates;
        if (play.last_chocolate_created) {
            addExpansionPoints(*play.last_chocolate_created, candidates);
        }
        if (candidates.empty()) {
            // A cell next to two sources is there twice, and so twice as likely.
            algorithm->table->forEach(
                [&](const Cell*, Point p) { addExpansionPoints(p, candidates); });
        }
        if (!candidates.empty()) {
            Point p = URandom::getArrayRandomElement(candidates);
            play.last_chocolate_created = p;
            addLayer(algorithm->taskPlanner.lastTaskEndFrame, {p},
                     {.removeFruit = true, .notify_statistics = true});
        } else {
            // The one place where the flag can drop. It stays true while chocolate is merely
            // hemmed in, and addLayerSinglePoint raises it again if chocolate appears later.
            play.has_chocolate = !getLayerPoints().empty();
        }
    }

    void addExpansionPoints(Point source, PointList& candidates) const {
        // The cell is dereferenced, so the source must lie on the board. Points from forEach do,
        // and so does the last created one, which passed canTakeChocolate.
        if (!isSource(*algorithm->table->getCell(source))) {
            return;
        }
        for (Point offset : CellNeighbors) {
            if (canTakeChocolate(algorithm->table->getCell(source + offset))) {
                candidates.push_back(source + offset);
            }
        }
    }

    bool isSource(const Cell& cell) const {
        return cell.getLayer(layerId) > 0 ||
               cell.getLayer(ChocolateMakerFeature.config.layerInfo.layerId) > 0;
    }

    // Takes a pointer because a neighbour of an edge cell may not exist; hasFruit has to come
    // before the tests that dereference the cell and its piece.
    static bool canTakeChocolate(const Cell* cell) {
        return Cell::hasFruit(cell) && !cell->blockMovement &&
               cell->fruit->type == FruitType::Normal;
    }

    bool has_chocolate_maker = false;
    InPlay<ChocolateInPlay> play{this};
};

class ChocolateMaker_AlgorithmExtension : public Layers_AlgorithmExtension {
public:
    using Layers_AlgorithmExtension::Layers_AlgorithmExtension;

    Effects getAnimationExtensions() override { return {ChocolateMakerEffect(config)}; }
};

} // namespace

StandartLayers ChocolateFeature{{
    .featureName = "Chocolate",
    .levelInfoField = "chocolate",
    .layerInfo = {.blockMovement = true,
                  .blockDetonation = true,
                  .allowFruitBelow = false,
                  .allowNeigboorDetonation = true,
                  .isTopLayer = true,
                  .solverScoreCreate = -3,
                  .solverScoreRemove = 1},
    .aim = "Chocolate",
    .incrementAimOnCreate = true,
    .algorithmCreator = creates<Chocolate_AlgorithmExtension>,
    .drawOrder = 400,
}};

// The maker needs ChocolateFeature because that feature's extension does the growing.
StandartLayers ChocolateMakerFeature{{
    .featureName = "ChocolateMaker",
    .levelInfoField = "chocolateMaker",
    .layerInfo = {.blockMovement = true,
                  .blockDetonation = true,
                  .allowFruitBelow = false,
                  .isTopLayer = true},
    .noDetonation = true,
    .needs = {&ChocolateFeature},
    .algorithmCreator = creates<ChocolateMaker_AlgorithmExtension>,
    .drawOrder = 400,
}};

} // namespace match3
