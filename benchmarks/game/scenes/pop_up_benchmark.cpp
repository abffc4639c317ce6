#include "engine/drawing/draw_list.h"
#include "engine/engine_loop.h"
#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "engine/ui/picture.h"
#include "framework/loading/loading_task_list.h"
#include "game/components.h"
#include "game/scenes/loading_scene.h"
#include "game/scenes/messages/message_pop_ups.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

// The slowest frame from the request to a pop-up that stands still. Its layout and pictures are known
// by then, as in a game that has been played for a while.
void openPopUp(benchmark::State& state) {
    resetProcess();
    registerAllComponents();
    DrawList picture;
    auto play = [&](int frames) {
        double slowest = 0;
        for (int i = 0; i < frames; ++i) {
            double start = gameClock().stopwatch();
            runFrame(1.0f / 60);
            drawPicture(picture);
            slowest = std::max(slowest, gameClock().stopwatch() - start);
        }
        return slowest;
    };
    LoadingTaskExecutor::execute(LoadingScene::getLoadingTask({}));
    while (!GameScene::activeScene()) {
        play(1);
    }
    auto open = [&] {
        ResetProgressConfirmationPopUp::create(*GameScene::activeScene(), {}, {});
        double slowest = play(60);
        Object::findAnywhere<MessagePopUp>()->hide();
        return std::max(slowest, play(30));
    };
    while (!Object::findAnywhere<MessagePopUp>()) {
        ResetProgressConfirmationPopUp::create(*GameScene::activeScene(), {}, {});
        waitForLoads();
        play(60);
    }
    Object::findAnywhere<MessagePopUp>()->hide();
    play(30);
    for (auto _ : state) {
        state.SetIterationTime(open());
    }
    resetProcess();
}
BENCHMARK(openPopUp)->UseManualTime()->Unit(benchmark::kMillisecond);

} // namespace
