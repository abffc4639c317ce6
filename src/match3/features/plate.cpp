/*
 * Turns the plates after a player's move. The cells of each plate are gathered once at the start;
 * a detonation begun by the player raises a flag, and the end of a detonation takes it down and,
 * if something went off, moves the pieces on the board at once and plans the animation for them.
 * The callback's result says whether the board was changed.
 */
#include "match3/features/plate.h"

#include "engine/values/log.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/base/layers_algorithm_extension.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

namespace match3 {

namespace {

constexpr int OneCellRotateTime = 300;

struct PlateInPlay {
    bool is_going_to_turn = false; // the player's move is running
};

class Plate_AlgorithmExtension : public Layers_AlgorithmExtension {
public:
    using Layers_AlgorithmExtension::Layers_AlgorithmExtension;

    void init() override {
        Layers_AlgorithmExtension::init();
        Table& table = *algorithm->table;
        table.forEach([&](const Cell* cell, Point p) {
            const MultiLayer* plate = cell->getMultiLayer(layerId);
            // A plate is found from each cell it covers, but is entered just once, at its first
            // cell. One with a missing or hidden cell is left out of plates_, so it stays still
            // for the whole level.
            if (!plate || plate->points.front() != p) {
                return;
            }
            // The order is the way round, counterclockwise with y upwards: on a plate at (2, 5)
            // pieces go from (2, 5) to (2, 4), (3, 4), (3, 5) and back to (2, 5).
            PlateCells cells{p, p + Point(0, -1), p + Point(1, -1), p + Point(1, 0)};
            if (std::all_of(cells.begin(), cells.end(), [&](Point covered) {
                    const Cell* under = table.getCell(covered);
                    return under && under->showable;
                })) {
                plates_.push_back(cells);
            } else {
                logWarning(fmt::format("Level {}: the plate at {} lacks a cell and can't turn",
                                       algorithm->levelInfo->levelId, p.ToString()));
            }
        });
    }
    std::vector<DetonationStartCallback> getDetonationStartCallbacks() override {
        return {[this](bool user_initiated) { play.is_going_to_turn |= user_initiated; }};
    }
    std::vector<DetonationFinishedCallback> getDetonationFinishedCallbacks() override {
        return {[this](bool has_something_detonated) {
            // The exchange stands first so that the flag is cleared even when a later condition
            // fails; otherwise a move without effect would leave it up for the next one. What the
            // turn itself sets off finds it down, unless the player has started something new, so
            // plates don't turn again and again.
            bool turns = std::exchange(play.is_going_to_turn, false) && has_something_detonated &&
                         !plates_.empty();
            if (turns) {
                turnPlates();
            }
            return turns;
        }};
    }
    Effects getAnimationExtensions() override {
        return {LayersEffect(config), PlateEffect(PlateFeature)};
    }

private:
    using PlateCells = std::array<Point, 4>; // each piece goes to the next

    // All plates at once, when the last of their cells is free.
    void turnPlates() {
        StateChanges records;
        for (const PlateCells& cells : plates_) {
            // All four are taken before any cell is written, or the first step would overwrite the
            // piece that the second has to move. An empty cell travels as null: it empties its
            // target and gets no record.
            std::array<Shared<Fruit>, 4> pieces;
            std::transform(cells.begin(), cells.end(), pieces.begin(),
                           [this](Point p) { return algorithm->table->getCell(p)->fruit; });
            for (std::size_t i = 0; i < cells.size(); ++i) {
                Point to = cells[(i + 1) % cells.size()];
                algorithm->table->getCell(to)->fruit = pieces[i];
                if (pieces[i]) {
                    records.push_back(StateChange::create(PlateFeature.StateMoveFruit, cells[i],
                                                          OneCellRotateTime, 0, pieces[i]->ID,
                                                          make<PlateMove>(to, pieces[i]), true));
                }
            }
            records.push_back(StateChange::create(PlateFeature.StateRotatePlate, cells.front(),
                                                  OneCellRotateTime, 0, 0, nullptr, true));
        }
        TaskPlanner& planner = algorithm->taskPlanner;
        // The records of all plates share one list and one start delay, so no plate begins ahead
        // of another.
        planner.addTasksWithDelayAsLastTimeframe(planner.getMinStartDelay(records, 0), records);
    }

    std::vector<PlateCells> plates_;
    InPlay<PlateInPlay> play{this};
};

} // namespace

PlateLayers::PlateLayers()
    : StandartLayers({
          .featureName = "Plate",
          .levelInfoField = "plate",
          .layerInfo = {.isBottomLayer = true, .isMultiLayer = true},
          .noDetonation = true,
          .algorithmCreator = creates<Plate_AlgorithmExtension>,
          .drawOrder = 200,
          .layerScale = 2,
      }) {}

void PlateLayers::init() {
    StandartLayers::init();
    StateTagPlate = config.stateId.createTag();
    StateMoveFruit = config.stateId.createState(StateTagPlate);
    StateRotatePlate = config.stateId.createState(StateTagPlate);
}

} // namespace match3
