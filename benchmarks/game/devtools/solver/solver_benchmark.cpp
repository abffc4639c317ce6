#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "engine/values/random.h"
#include "game/devtools/solver/console_solver.h"
#include "game/devtools/solver/find_level.h"
#include "match3/features/match3_config.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// A whole game of a shipped level of 9 x 9 cells, with every possible move tried out before each.
void playLevel(benchmark::State& state) {
    Match3Config::init();
    platform().resources = std::make_shared<Resources>();
    LogCapture quiet;
    auto level = findShippedLevel(static_cast<int>(state.range(0)));
    seedGlobalRandom(1);
    int moves = 0;
    for (auto _ : state) {
        SolverLevelResult result = ConsoleSolver(level).solveOnce();
        moves += result.isWon() ? result.moves : ConsoleSolver::Moves;
    }
    state.counters["moves"] = benchmark::Counter(moves, benchmark::Counter::kAvgIterations);
}
BENCHMARK(playLevel)->Arg(10)->Arg(17)->Arg(21)->Arg(27)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace game
