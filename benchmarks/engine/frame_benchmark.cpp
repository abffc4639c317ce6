#include "engine/engine_loop.h"
#include "engine/frame/task.h"
#include "engine/objects/field_kinds.h"
#include "engine/scenes/template.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

class Idle : public Component {};

Task<> waitLong(int index) { co_await seconds(1e6 + index); }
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

// A pop-up's worth of objects, each with two components that refer to others.
class Wired : public Component {
public:
    std::string text = "a text that is too long to lie inside the string";
    float size = 1;
    Ref<Object> other;
    static void describe(ComponentClass& c) {
        c.optional("text", &Wired::text);
        c.optional("size", &Wired::size);
        c.optional("other", &Wired::other);
    }
};

void cloneAndWake200Objects(benchmark::State& state) {
    resetProcess();
    Object& root = Object::create("root");
    Object* last = &root;
    for (int i = 1; i < 200; ++i) {
        last = &Object::create("object", i % 5 ? last : &root);
        last->add<Wired>().other = &root;
        last->add<Wired>().other = last;
    }
    Template popUp = Template::of(root);
    runFrame(0);
    for (auto _ : state) {
        Object& copy = popUp.create();
        state.PauseTiming();
        copy.destroy();
        runFrame(0);
        state.ResumeTiming();
    }
    resetProcess();
}
BENCHMARK(cloneAndWake200Objects)->Unit(benchmark::kMicrosecond);

} // namespace
