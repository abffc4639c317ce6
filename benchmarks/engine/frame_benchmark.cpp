#include "engine/frame/engine_loop.h"
#include "engine/frame/task.h"
#include "engine/objects/object.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

class Idle : public Component {};

Task<> waitLong(int index) {
    co_await seconds(1e6 + index);
}
Task<> waitEachFrame() {
    while (true) {
        co_await nextFrame();
    }
}

void idleObjectsAndRoutines(benchmark::State& state) {
    resetProcess();
    for (int i = 0; i < 10'000; ++i) {
        Object::create("object").add<Idle>();
        waitLong(i);
    }
    runFrame(0);
    for (auto _ : state) {
        runFrame(1.0f / 60);
    }
    resetProcess();
}
BENCHMARK(idleObjectsAndRoutines)->Unit(benchmark::kMicrosecond);

void routinesEachFrame(benchmark::State& state) {
    resetProcess();
    for (int i = 0; i < 10'000; ++i) {
        waitEachFrame();
    }
    for (auto _ : state) {
        runFrame(1.0f / 60);
    }
    resetProcess();
}
BENCHMARK(routinesEachFrame)->Unit(benchmark::kMicrosecond);

} // namespace
