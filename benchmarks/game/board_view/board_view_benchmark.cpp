#include "played_level.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

void playMoves(benchmark::State& state) {
    PlayedLevel level(static_cast<int>(state.range(0)));
    for (int i = 0; i < 20; ++i) {
        level.move(); // pictures are packed when they are first seen
    }
    level.worstFrame = 0;
    for (auto _ : state) {
        level.move();
    }
    state.counters["worst frame, ms"] = level.worstFrame;
    state.counters["draw calls"] = static_cast<double>(level.drawCalls);
    state.counters["vertices"] = static_cast<double>(level.vertices);
    state.counters["frames"] = static_cast<double>(level.frames);
    state.counters["idle allocations"] = static_cast<double>(level.allocationsOfIdleFrame());
}
// The most crowded boards of the collections.
BENCHMARK(playMoves)->Arg(290)->Arg(925)->Iterations(100)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace game
