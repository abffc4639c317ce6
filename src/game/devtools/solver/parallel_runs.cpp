/*
 * Spreads the runs over forked processes and gathers their results through one pipe. Every child
 * plays a fixed share and sends a Report after each game; the parent reads until all writing ends
 * are closed, then reaps the children. A missing report makes the whole call throw.
 */
#include "game/devtools/solver/parallel_runs.h"

#include "engine/values/random.h"
#include "game/devtools/solver/console_solver.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <stdexcept>
#include <thread>

namespace game {

namespace {

// Sent as raw bytes, which works as both ends are the same program. It is small enough for POSIX
// to keep each write whole, though all children share the pipe.
struct Report {
    int run;
    int moves;
    int score;
};

// With 10 runs and 4 processes, the child that starts at 1 plays runs 1, 5 and 9.
[[noreturn]] void playRuns(const std::shared_ptr<const ILevelInfoExtra>& level, int first, int step,
                           int runs, std::uint64_t seed, int pipe) {
    for (int run = first; run < runs; run += step) {
        seedGlobalRandom(seed + static_cast<std::uint64_t>(run));
        SolverLevelResult result = ConsoleSolver(level).solveOnce();
        Report report{run, result.moves, result.score};
        if (write(pipe, &report, sizeof report) != sizeof report) {
            break;
        }
    }
    _exit(0); // the parent's files and windows are none of the child's business
}

} // namespace

std::vector<SolverLevelResult> solveInProcesses(const std::shared_ptr<const ILevelInfoExtra>& level,
                                                int runs, std::uint64_t seed,
                                                const std::function<void(int done)>& progress) {
    int ends[2];
    if (pipe(ends) != 0) {
        throw std::runtime_error("no pipe to the playing processes");
    }
    // Otherwise a child would inherit buffered output and could print it a second time.
    std::fflush(nullptr);
    // hardware_concurrency may answer 0, hence at least one.
    int processes =
        std::min(runs, static_cast<int>(std::max(1U, std::thread::hardware_concurrency())));
    std::vector<pid_t> children;
    for (int first = 0; first < processes; ++first) {
        pid_t child = fork();
        if (child == 0) {
            close(ends[0]);
            playRuns(level, first, processes, runs, seed, ends[1]);
        }
        // When fork fails its share is never played, which the count at the end reveals.
        if (child > 0) {
            children.push_back(child);
        }
    }
    // While the parent held a writing end, the read below would never meet the end of the pipe.
    close(ends[1]);

    std::vector<SolverLevelResult> results(static_cast<std::size_t>(runs));
    int done = 0;
    Report report{};
    while (read(ends[0], &report, sizeof report) == sizeof report) {
        // Reports arrive in any order; the run's number restores it.
        SolverLevelResult& result = results[static_cast<std::size_t>(report.run)];
        result.moves = report.moves;
        result.score = report.score;
        progress(++done);
    }
    close(ends[0]);
    for (pid_t child : children) {
        waitpid(child, nullptr, 0);
    }
    if (done != runs) {
        throw std::runtime_error("a playing process ended before its time");
    }
    return results;
}

} // namespace game
