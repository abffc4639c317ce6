/*
 * Measures what a move would achieve by running the ordinary swipe code inside a Simulation, which
 * replaces table, view, input and status and restores them in its destructor. Meanwhile other
 * stages report through the on... and add... methods, which write to statistics_ only in solver
 * statistics mode, and getAimStats finally compares the aims before and after. The statistics and
 * the table copy are single members, so one simulation has to end before the next begins.
 */
#include "match3/board/core/core_solver.h"

#include "engine/objects/object.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <cstdlib>
#include <utility>

namespace match3 {

namespace {

// The view and the input of simulated moves, for all games.
Object& holder() {
    static Ref<Object> kept;
    if (!kept) {
        Object& made = Object::create("[SolverHolder]");
        made.keepThroughScenes();
        kept = &made;
    }
    return *kept;
}

} // namespace

AnimationInterface* Core_Solver::getConsoleAnimation() {
    return &holder().findOrAdd<ConsoleAnimation>();
}

ShuffleMatch3Input* Core_Solver::getEmptyInput() { return &holder().findOrAdd<EmptyInput>(); }

// Everything that a move changes is a copy while this lives, or is put back when it goes.
class Core_Solver::Simulation {
public:
    explicit Simulation(Core_Solver& solver)
        : solver_(solver), algorithm_(*solver.algorithm), core_(*solver.core),
          table_(algorithm_.table), view_(algorithm_.animation), input_(core_.input.user_input),
          status_(core_.game_status), chance_(solver.random_) {
        // Saved before anything is replaced, and restored last in the destructor.
        algorithm_.savePlay();
        if (!solver.copy_) {
            solver.copy_ = std::make_unique<Table>(table_->width, table_->height);
        }
        table_->copyTo(*solver.copy_);
        algorithm_.table = solver.copy_.get();
        algorithm_.animation = getConsoleAnimation();
        algorithm_.taskPlanner.noAnimationMode = true;
        core_.input.user_input = getEmptyInput();
        // The move changes the clone, while status_ keeps the original for the comparison of aims.
        core_.game_status = status_->clone();
        solver.statistics_ = {};
        solver.isSolverStatisticsMode = true;
    }
    // Runs after the result has been built, and also when the swipe throws, so the game gets its
    // own objects back either way.
    ~Simulation() {
        solver_.isSolverStatisticsMode = false;
        core_.game_status = std::move(status_);
        core_.input.user_input = std::move(input_);
        algorithm_.taskPlanner.noAnimationMode = false;
        algorithm_.animation = std::move(view_);
        algorithm_.table = table_;
        algorithm_.restorePlay();
    }
    Simulation(const Simulation&) = delete;
    Simulation& operator=(const Simulation&) = delete;

    const GameStatus& statusBefore() const { return *status_; }

private:
    // Members are initialised in this order: the table, view, input and status are read through
    // algorithm_ and core_, which must stay declared before them.
    Core_Solver& solver_;
    Algorithm& algorithm_;
    ShuffleMatch3Core& core_;
    Table* table_;
    Ref<AnimationInterface> view_;
    Ref<ShuffleMatch3Input> input_;
    std::shared_ptr<GameStatus> status_;
    GlobalRandomScope chance_;
};

SolverMoveStatistics Core_Solver::getMoveStatistics(const GameMove& move) {
    Simulation simulation(*this);
    // Cleared before the swipe, during which solverForceLose may raise it.
    force_lost = false;
    core->swipe.swipe(move.swipe, move.to);
    // Needs the simulation alive: once it is gone, game_status is the original again and no
    // difference would show.
    getAimStats(statistics_, core->game_status->tasks, *simulation.statusBefore().tasks);
    statistics_.forceLose = force_lost;
    return std::move(statistics_);
}

void Core_Solver::getAimStats(SolverMoveStatistics& result, const Shared<AimList>& after,
                              const AimList& before) {
    result.tasks = after;
    // A multitask gives one entry for the common score: going from 30 to 45 out of 100 reports 15
    // gained, 55 left and 100 in total.
    if (after->multitask) {
        result.aimStats.push_back({after->createBossAimsInfo(),
                                   after->scoreCollected - before.scoreCollected,
                                   after->totalScore - after->scoreCollected, after->totalScore});
        return;
    }
    for (std::size_t i = 0; i < after->aimParts.size(); ++i) {
        const Shared<AimPart>& aim = after->aimParts[i];
        // Aims are paired by index, so both lists need the same order. Skipping unchanged ones
        // also keeps an aim that was already at 0 out of finishedOrders; one going from 3 to 0
        // gets in.
        if (aim->remaining == before.aimParts[i]->remaining) {
            continue;
        }
        result.aimStats.push_back({aim, aim->collected - before.aimParts[i]->collected,
                                   aim->remaining, aim->totalOriginal});
        if (aim->remaining == 0) {
            result.finishedOrders.push_back(aim);
        }
    }
}

void Core_Solver::onFruitCreated(const Fruit* piece) {
    if (isSolverStatisticsMode) {
        ++statistics_.fruitCreated[piece->type];
    }
}

void Core_Solver::onLayerChanged(const LayerInfo* layer, int diff) {
    if (!isSolverStatisticsMode) {
        return;
    }
    LayerStats& stats = statistics_.layersStats[layer->layerId];
    stats.layerInfo = layer;
    (diff < 0 ? stats.removed : stats.added) += std::abs(diff);
}

void Core_Solver::addMoveDownStats(MoveDownStats stats) {
    if (isSolverStatisticsMode) {
        // Copied first, because the same call moves stats away and the order in which arguments
        // are evaluated isn't fixed.
        std::string name = stats.featureName;
        statistics_.moveDownStats.set(name, std::move(stats));
    }
}

void Core_Solver::addTimerFruitInfo(int tillDetonation) {
    if (isSolverStatisticsMode) {
        statistics_.timersRemaining.push_back(tillDetonation);
    }
}

} // namespace match3
