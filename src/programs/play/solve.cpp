#include "programs/play/solve.h"

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "engine/values/random.h"
#include "game/devtools/solver/board_text.h"
#include "game/devtools/solver/console_input.h"
#include "game/devtools/solver/console_solver.h"
#include "game/devtools/solver/find_level.h"
#include "game/devtools/solver/parallel_runs.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/match3_config.h"

#include <fmt/format.h>

#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <string>
#include <thread>

using namespace game;

namespace {

void showGame(const std::shared_ptr<const ILevelInfoExtra>& level, int seed) {
    seedGlobalRandom(static_cast<std::uint64_t>(seed));
    ConsoleInput& input = ConsoleSolver::getInput();
    int number = 0;
    Delegate<const GameMove&> show = [&](const GameMove& move) {
        fmt::print("\x1b[H\x1b[2J{}\nMove {}: {} to {}\n{}\n", boardText(*input.game()), ++number,
                   move.swipe.ToString(), move.to.ToString(), aimsText(*input.game()));
        std::fflush(stdout);
        std::this_thread::sleep_for(std::chrono::milliseconds(350));
    };
    input.signalMoveMade.AddListener(show);
    SolverLevelResult result = ConsoleSolver(level).solveOnce();
    input.signalMoveMade.RemoveListener(show);
    fmt::print("{}\n", result.isWon() ? fmt::format("Won with {} moves", result.moves) : "Lost");
}

void tellDifficulty(const ConsoleSolver& solver, const std::vector<SolverLevelResult>& results) {
    std::vector<int> needed;
    int wonInTime = 0;
    for (const SolverLevelResult& result : results) {
        needed.push_back(result.moves);
        wonInTime += solver.isWonWithinMoves(result);
    }
    std::sort(needed.begin(), needed.end());
    auto part = [&](double share) {
        int moves =
            needed[static_cast<std::size_t>(share * static_cast<double>(needed.size() - 1))];
        return moves == SolverLevelResult::LostMoves ? std::string("never") : std::to_string(moves);
    };
    fmt::print("{:.0f} % of {} runs won within the level's {} moves; moves needed: {} (half of the "
               "runs between {} and {})\n",
               100.0 * wonInTime / static_cast<double>(results.size()), results.size(),
               solver.levelMoves(), part(0.5), part(0.25), part(0.75));
}

} // namespace

void solve(const SolveOptions& options) {
    platform().resources = std::make_shared<Resources>();
    Match3Config::init();
    std::shared_ptr<const ILevelInfoExtra> level = findLevel(options.level).level;

    LogCapture quiet; // each game says how many features it has
    bool terminal = isatty(STDOUT_FILENO) != 0;
    if (terminal) {
        showGame(level, options.seed);
    }
    if (options.runs == 0) {
        return;
    }
    auto results = solveInProcesses(level, options.runs, static_cast<std::uint64_t>(options.seed),
                                    [&](int done) {
                                        if (terminal) {
                                            fmt::print("\r{} of {} runs{}", done, options.runs,
                                                       done == options.runs ? "\n" : "");
                                            std::fflush(stdout);
                                        }
                                    });
    if (options.printsResults) {
        fmt::print("{}\n", JSONArray::toArray(results).ToString());
    }
    tellDifficulty(ConsoleSolver(level), results);
}
