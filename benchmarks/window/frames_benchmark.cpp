// What a frame costs where there is no graphics card, beside what it may cost.
#include "../game/board_view/played_level.h"
#include "../game/farm/farm_hub.h"
#include "engine/drawing/rasterise.h"
#include "window/canvas.h"

#include <SDL2/SDL.h>
#include <benchmark/benchmark.h>

#include <chrono>
#include <cmath>
#include <cstdlib>
#include <ctime>
#include <optional>

namespace game {
namespace {

constexpr int day = 30;

// Milliseconds of all threads.
double computed() {
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

// A window that nobody sees.
class HiddenWindow {
public:
    explicit HiddenWindow(const benchmark::State& state)
        : size{static_cast<float>(state.range(0) * 16 / 9), static_cast<float>(state.range(0))} {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        SDL_Init(SDL_INIT_VIDEO);
        canvas_ = openCanvas("", static_cast<int>(size.x), static_cast<int>(size.y), true);
    }
    ~HiddenWindow() {
        canvas_ = nullptr;
        SDL_Quit();
    }
    std::function<void(const DrawList&)> show = [this](const DrawList& picture) {
        canvas_->draw(picture);
        canvas_->show();
        last_ = &picture;
    };
    // Between the last picture, of which only the changes were painted, and the same painted as a whole;
    // 255 is the most.
    int difference() {
        canvas_->draw(*last_); // a zoom has come to rest
        Image changes = canvas_->read();
        Image whole = rasterise(*last_, size);
        int most = 0;
        for (std::size_t i = 0; i < whole.pixels.size(); ++i) {
            most = std::max(most, std::abs(whole.pixels[i] - changes.pixels[i]));
        }
        return most;
    }

    Vec2 size;

private:
    std::unique_ptr<Canvas> canvas_;
    const DrawList* last_ = nullptr;
};

template <class Frame>
void measure(benchmark::State& state, HiddenWindow& window, const Frame& frame) {
    std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
    double before = computed();
    for (auto _ : state) {
        frame();
    }
    auto frames = static_cast<double>(state.iterations());
    std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
    state.counters["ms"] = passed.count() / frames;
    state.counters["ms of processor"] = (computed() - before) / frames;
    state.counters["difference"] = window.difference();
}

void restingFarm(benchmark::State& state) {
    HiddenWindow window(state);
    FarmHub farm(day, window.size);
    farm.shown = window.show;
    farm.rest(60);
    measure(state, window, [&] { farm.frame(); });
    state.counters["goal, ms"] = 16.7;
}

// `move` gets an angle that goes round once in four seconds.
template <class Move> void movedFarm(benchmark::State& state, const Move& move) {
    HiddenWindow window(state);
    FarmHub farm(day, window.size);
    farm.shown = window.show;
    int frame = 0;
    auto next = [&] {
        move(*farm.map().input, static_cast<float>(frame++ % 240) * 6.2832f / 240);
        farm.frame();
    };
    for (int i = 0; i < 240; ++i) { // until all pictures are there in the sizes that are seen
        next();
        waitForLoads();
    }
    measure(state, window, next);
}

void draggedFarm(benchmark::State& state) {
    movedFarm(state, [](IsoInput& view, float angle) {
        view.setCameraPosition({6 * std::cos(angle), 3 * std::sin(angle)}, false);
    });
    state.counters["goal, ms"] = 16.7;
}

void zoomedFarm(benchmark::State& state) {
    movedFarm(state, [](IsoInput& view, float angle) {
        view.setZoomLevel(0.5f - 0.4f * std::cos(angle), false);
    });
    state.counters["goal, ms of processor"] = 100;
}

void cascade(benchmark::State& state) {
    HiddenWindow window(state);
    PlayedLevel level(290, window.size);
    level.shown = window.show;
    level.move();
    int before = level.frames;
    measure(state, window, [&] { level.move(); });
    double frames =
        static_cast<double>(level.frames - before) / static_cast<double>(state.iterations());
    state.counters["ms"].value /= frames;
    state.counters["ms of processor"].value /= frames;
    state.counters["goal, ms"] = 16.7;
}

void sizes(benchmark::internal::Benchmark* scene) {
    scene->ArgName("height")->Arg(720)->Arg(1080)->Unit(benchmark::kMillisecond);
}
BENCHMARK(restingFarm)->Apply(sizes)->Iterations(120);
BENCHMARK(draggedFarm)->Apply(sizes)->Iterations(240);
BENCHMARK(zoomedFarm)->Apply(sizes)->Iterations(240);
BENCHMARK(cascade)->Apply(sizes)->Iterations(10);

} // namespace
} // namespace game
