#pragma once

#include "engine/values/random.h"
#include "match3/board/core/core_stage.h"
#include "match3/board/core/solver_statistics.h"
#include "match3/board/model/table.h"
#include "match3/fwd.h"

#include <memory>

namespace match3 {

// Plays a move without playing it: on a copy of board and status, with a view and an input that do
// nothing, drawing from a random source of its own. What the extensions have changed is put back
// afterwards, also when the move failed. Other stages and features tell it what the move achieves.
class Core_Solver : public CoreStage {
public:
    bool isSolverStatisticsMode = false; // a move is being simulated

    SolverMoveStatistics getMoveStatistics(const GameMove& move);

    // These do nothing unless a move is being simulated.
    void onFruitCreated(const Fruit* piece);
    void onLayerChanged(const LayerInfo* layer, int diff);
    void addMoveDownStats(MoveDownStats stats);
    void addTimerFruitInfo(int tillDetonation);

    void solverForceLose() { force_lost = true; }

    static AnimationInterface* getConsoleAnimation();
    static ShuffleMatch3Input* getEmptyInput();

private:
    class Simulation;

    static void getAimStats(SolverMoveStatistics& result, const Shared<AimList>& after,
                            const AimList& before);

    SolverMoveStatistics statistics_;
    std::unique_ptr<Table> copy_; // kept for the next simulated move
    SeededRandom random_;
    bool force_lost = false;
};

} // namespace match3
