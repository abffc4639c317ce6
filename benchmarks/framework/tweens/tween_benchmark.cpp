#include "engine/engine_loop.h"
#include "engine/objects/object.h"
#include "engine/ui/widget.h"
#include "framework/tweens/tween_manager.h"

#include <benchmark/benchmark.h>

using namespace framework;

namespace {

// 5,000 actions on as many nodes: a third each move along a curve, turn and fade.
void runningTweens(benchmark::State& state) {
    resetProcess();
    auto& tween = Object::create("view").add<UTweenManager>();
    for (int i = 0; i < 5'000; ++i) {
        Object& object = Object::create("node");
        object.add<Widget>();
        auto& node = object.add<UTweenable>();
        switch (i % 3) {
        case 0:
            tween.runAction(&node, Ease(Easing::EaseOutBack(), MoveTo(1e6f, {100, 200})));
            break;
        case 1:
            tween.runAction(&node, RotateTo(1e6f, 360));
            break;
        default:
            tween.runAction(&node, FadeToWidget(1e6f, 0));
        }
    }
    runFrame(0);
    for (auto _ : state) {
        runFrame(1.0f / 60);
    }
    resetProcess();
}
BENCHMARK(runningTweens)->Unit(benchmark::kMicrosecond);

} // namespace
