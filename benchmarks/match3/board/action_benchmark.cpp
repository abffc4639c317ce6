#include "played_game.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <new>

// One whole action: a swap and everything that follows, with its timeline, on a board of 9 x 9
// cells and six colours without any feature.

std::size_t match3::allocations = 0;

// Kept whole, so that the compiler doesn't see malloc and free meet a new or delete expression.
[[gnu::noinline]] void* operator new(std::size_t size) {
    ++match3::allocations;
    if (void* memory = std::malloc(size)) {
        return memory;
    }
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace match3 {
namespace {

class Game : public PlayedGame {
public:
    explicit Game(std::uint64_t seed) : PlayedGame(level(), seed) {}

private:
    static JSONObject level() {
        JSONObject level(R"({"size": [9, 9], "score": [1, 2, 3], "moves": 1000000000,
            "fruits": ["Green", "Yellow", "Violet", "Orange", "Red", "Blue"],
            "tasks": {"maxActive": 1,
                "list": [{"task": "AimFruits", "taskTag": "Red", "quantity": 1000000000}]}})");
        JSONArray rows;
        for (int y = 0; y < 9; ++y) {
            rows.Add(JSONArray::toArray(std::vector<int>(9, 1)));
        }
        level.set("table", rows);
        return level;
    }
};

template <void (PlayedGame::*act)()> void action(benchmark::State& state) {
    Game game(1);
    for (int i = 0; i < 10'000; ++i) { // buffers grow
        (game.*act)();
    }
    std::size_t before = allocations;
    for (auto _ : state) {
        (game.*act)();
    }
    state.SetItemsProcessed(state.iterations());
    state.counters["allocations"] = benchmark::Counter(static_cast<double>(allocations - before),
                                                       benchmark::Counter::kAvgIterations);
}
BENCHMARK(action<&PlayedGame::makePossibleMove>)->Name("random possible move");
BENCHMARK(action<&PlayedGame::swapNeighbours>)->Name("random neighbours swapped");
BENCHMARK(action<&PlayedGame::simulateMove>)->Name("possible move simulated");

// Other programs disturb a single measurement, so each action is measured in two equal games.
void slowestAction(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    std::vector<Clock::duration> times(1'000'000, Clock::duration::max());
    for (auto _ : state) {
        for (int run = 0; run < 2; ++run) {
            Game game(2);
            for (Clock::duration& time : times) {
                Clock::time_point start = Clock::now();
                game.makePossibleMove();
                time = std::min(time, Clock::now() - start);
            }
        }
    }
    auto slowest = *std::max_element(times.begin(), times.end());
    state.counters["slowest_ms"] = std::chrono::duration<double, std::milli>(slowest).count();
}
BENCHMARK(slowestAction)->Name("slowest of a million")->Iterations(1)->Unit(benchmark::kSecond);

} // namespace
} // namespace match3
