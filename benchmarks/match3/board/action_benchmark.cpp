#include "framework/core/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/match3_config.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <new>
#include <stdexcept>

// One whole action: a swap and everything that follows, with its timeline, on a board of 9 x 9
// cells and six colours without any feature.

namespace {
std::size_t allocations = 0;
}

// Kept whole, so that the compiler doesn't see malloc and free meet a new or delete expression.
[[gnu::noinline]] void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) {
        return memory;
    }
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace match3 {
namespace {

// Keeps the records of an action until the next, as a view does that still plays them.
class PlayingView : public AnimationInterface {
public:
    void addStateChange(const Shared<StateChange>& record) override {
        if (complete_) {
            records_.clear();
            complete_ = false;
        }
        records_.push_back(record);
    }
    void startAnimation() override { complete_ = true; }

private:
    StateChanges records_;
    bool complete_ = false;
};

class Level : public ILevelInfoExtra {
public:
    std::shared_ptr<LevelInfo> levelInfo() const override {
        JSONObject level(R"({"size": [9, 9], "score": [1, 2, 3], "moves": 1000000000,
            "fruits": ["Green", "Yellow", "Violet", "Orange", "Red", "Blue"],
            "tasks": {"maxActive": 1,
                "list": [{"task": "AimFruits", "taskTag": "Red", "quantity": 1000000000}]}})");
        JSONArray rows;
        for (int y = 0; y < 9; ++y) {
            rows.Add(JSONArray::toArray(std::vector<int>(9, 1)));
        }
        level.set("table", rows);
        auto info = std::make_shared<LevelInfo>(1, level, 1);
        if (!info->problem().empty()) {
            throw std::runtime_error(info->problem());
        }
        return info;
    }
};

class Game {
public:
    explicit Game(std::uint64_t seed) : chance_(seed) {
        static const bool registered = (Match3Config::init(), true);
        benchmark::DoNotOptimize(registered);
        seedGlobalRandom(seed);
        core = ShuffleMatch3Core::createGame(Level());
        core->gameRunner.setAnimation(&view_);
        core->startGame();
        core->gameRunner.startGame();
    }

    void makePossibleMove() {
        const GameMoves& moves = core->findMoves.moves;
        const GameMove& move =
            moves[static_cast<std::size_t>(chance_.below(static_cast<int>(moves.size())))];
        core->swipe.swipe(move.swipe, move.to);
    }
    void swapNeighbours() {
        int along = chance_.below(8);
        int across = chance_.below(9);
        bool inRow = chance_.below(2) == 0;
        Point from = inRow ? Point(along, across) : Point(across, along);
        core->swipe.swipe(from, from + (inRow ? Point(1, 0) : Point(0, 1)));
    }

    std::shared_ptr<ShuffleMatch3Core> core;

private:
    PlayingView view_;
    SeededRandom chance_;
};

template <void (Game::*act)()> void action(benchmark::State& state) {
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
BENCHMARK(action<&Game::makePossibleMove>)->Name("random possible move");
BENCHMARK(action<&Game::swapNeighbours>)->Name("random neighbours swapped");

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
