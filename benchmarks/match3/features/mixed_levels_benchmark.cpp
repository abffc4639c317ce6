#include "../../../tests/match3/features/support/mixed_level.h"
#include "../board/played_game.h"

#include <benchmark/benchmark.h>

#include <optional>

namespace match3 {
namespace {

// One possible move in levels that mix features, fifty in each. The making of levels isn't measured.
void mixedLevels(benchmark::State& state) {
    std::optional<PlayedGame> game;
    std::uint64_t levels = 0;
    int movesLeft = 0;
    std::size_t allocated = 0;
    for (auto _ : state) {
        if (movesLeft-- == 0 || !game->hasMoves()) {
            state.PauseTiming();
            do {
                SeededRandom random(levels);
                game.emplace(JSONObject(MixedLevel::write(random)), levels);
                ++levels;
            } while (!game->hasMoves());
            movesLeft = 49;
            state.ResumeTiming();
        }
        std::size_t before = allocations;
        game->makePossibleMove();
        allocated += allocations - before;
    }
    state.SetItemsProcessed(state.iterations());
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocated), benchmark::Counter::kAvgIterations);
}
BENCHMARK(mixedLevels)->Name("possible move in mixed levels");

} // namespace
} // namespace match3
