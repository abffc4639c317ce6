#include "../allocations.h"
#include "engine/drawing/draw_list.h"
#include "engine/drawing/joined_calls.h"
#include "engine/engine_loop.h"
#include "engine/frame/clock.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/ui/picture.h"
#include "engine/values/log.h"
#include "engine/values/random.h"
#include "framework/loading/loading_task_list.h"
#include "game/components.h"
#include "game/devtools/farm/farm_on_day.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/walking/graph.h"
#include "game/farm/world/world_holder.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cmath>

namespace game {
namespace {

// The farm on its thirtieth day, as widely seen as can be, on a screen that shows 60 pictures a second.
class LastDay {
public:
    LastDay() {
        registerAllComponents();
        seedGlobalRandom(1);
        platform().resources = std::make_shared<Resources>();
        map_ = &Template::named("FarmMap").create<WorldRenderer>();
        showFarmOnDay(*map_, 30);
        while (!map_->isDrawn()) {
            waitForLoads();
            frame();
        }
        map_->input->setZoomLevel(1, false);
        for (int i = 0; i < 240; ++i) {
            pan();
        }
        worstFrame = 0;
    }
    ~LastDay() { resetProcess(); }

    WorldRenderer& map() { return *map_; }

    // Round the farm in 4 seconds, and nearer and back. Without time nobody else moves.
    void pan(float seconds = 1.0f / 60) {
        float angle = static_cast<float>(frames_++ % 240) * 6.2832f / 240;
        map_->input->setZoomLevel(0.9f + 0.1f * std::cos(angle), false);
        map_->input->setCameraPosition({12 * std::cos(angle), 6 * std::sin(angle)}, false);
        frame(seconds);
    }
    void frame(float seconds = 1.0f / 60) {
        auto start = std::chrono::steady_clock::now();
        int before = allocationCount();
        clock_.pass(seconds);
        runFrame(seconds);
        drawPicture(picture_);
        joined_.join(picture_, {1920, 1080});
        allocations = allocationCount() - before;
        std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
        worstFrame = std::max(worstFrame, passed.count());
        drawCalls = std::max(drawCalls, joined_.calls().size());
    }

    double worstFrame = 0; // milliseconds
    std::size_t drawCalls = 0;
    int allocations = 0; // of the last frame

private:
    LogCapture quiet_;
    ScriptedClock clock_;
    ClockScope scope_{clock_};
    Ref<WorldRenderer> map_;
    DrawList picture_;
    JoinedCalls joined_; // as for a graphics card
    int frames_ = 0;
};

// What the player waits for behind the loading screen once the farm's files are read.
void openFarm(benchmark::State& state) {
    double worstFrame = 0;
    for (auto _ : state) {
        state.PauseTiming();
        resetProcess();
        registerAllComponents();
        platform().resources = std::make_shared<Resources>();
        LogCapture quiet;
        bool isRead = false;
        LoadingTaskExecutor::execute(WorldHolder::Instance().getLoadingTask(),
                                     [&] { isRead = true; });
        while (!isRead) {
            waitForLoads();
            runFrame(0);
        }
        state.ResumeTiming();
        auto& map = Template::named("FarmMap").create<WorldRenderer>();
        showFarmOnDay(map, 30);
        while (!map.isDrawn()) {
            auto start = std::chrono::steady_clock::now();
            runFrame(1.0f / 60);
            std::chrono::duration<double, std::milli> passed =
                std::chrono::steady_clock::now() - start;
            worstFrame = std::max(worstFrame, passed.count());
        }
    }
    state.counters["worst frame, ms"] = worstFrame;
    resetProcess();
}
BENCHMARK(openFarm)->Iterations(10)->Unit(benchmark::kMillisecond);

void panFarm(benchmark::State& state) {
    LastDay farm;
    for (auto _ : state) {
        farm.pan();
    }
    state.counters["worst frame, ms"] = farm.worstFrame;
    state.counters["draw calls"] = static_cast<double>(farm.drawCalls);
}
BENCHMARK(panFarm)->Iterations(600)->Unit(benchmark::kMillisecond);

void panStillFarm(benchmark::State& state) {
    LastDay farm;
    for (int i = 0; i < 480; ++i) { // until all pictures are there in the sizes that are seen
        farm.pan(0);
        waitForLoads();
    }
    for (auto _ : state) {
        farm.pan(0);
        if (farm.allocations > 0) {
            state.SkipWithError("only the camera has moved, yet memory was allocated");
            break;
        }
    }
}
BENCHMARK(panStillFarm)->Iterations(600)->Unit(benchmark::kMillisecond);

void findWay(benchmark::State& state) {
    LastDay farm;
    Graph& graph = *farm.map().world()->graph;
    std::vector<GraphVertex*> mine;
    for (const auto& vertex : graph.getAllVertex()) {
        if (vertex->heroId == TrackHeroType::MainHero) {
            mine.push_back(vertex.get());
        }
    }
    auto any = [&] {
        return GraphPoint::on(
            *mine[static_cast<std::size_t>(globalRandom().below(static_cast<int>(mine.size())))]);
    };
    int found = 0;
    for (auto _ : state) {
        found += graph.buildTrace(any(), any(), 30, TrackHeroType::MainHero).has_value();
        graph.releaseTrack();
    }
    state.counters["found"] = found / static_cast<double>(state.iterations());
}
BENCHMARK(findWay)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace game
