#include "framework/storage/secured_key_value.h"

#include "engine/engine_loop.h"

#include <benchmark/benchmark.h>

using namespace framework;

namespace {

// Like a player far into the game: many small lists, 90 kB of text.
struct Player : JSONSupport {
    OrderedMap<std::int32_t, std::int32_t> stars;
    OrderedMap<std::int32_t, std::vector<std::int32_t>> tasks;

    JSONObject toJSON() const override {
        JSONObject json;
        json.set("stars", JSONArray::toArrayDictionary(stars));
        json.set("tasks", JSONArray::toIntPairArrayDictionary(tasks));
        return json;
    }
    void fromJSON(const JSONObject& json) override {
        stars = JSONArray::readDictionaryFromInts(json.getArray("stars"));
        tasks = JSONArray::readDictionaryFromIntPairList(json.getArray("tasks"));
    }
};

Player farPlayer() {
    Player player;
    for (std::int32_t level = 1; level <= 4000; ++level) {
        player.stars.set(level, level % 4);
    }
    for (std::int32_t task = 1000; task < 2150; ++task) {
        player.tasks.set(task, {task, task + 1, task + 2, task + 3});
    }
    return player;
}

void writeRecord(benchmark::State& state) {
    resetProcess();
    Player player = farPlayer();
    for (auto _ : state) {
        SecuredKeyValue::write("player", player);
    }
    state.counters["bytes"] = static_cast<double>(player.toJSON().ToString().size());
}
BENCHMARK(writeRecord)->Unit(benchmark::kMicrosecond);

void readRecord(benchmark::State& state) {
    resetProcess();
    SecuredKeyValue::write("player", farPlayer());
    for (auto _ : state) {
        benchmark::DoNotOptimize(SecuredKeyValue::read<Player>("player"));
    }
}
BENCHMARK(readRecord)->Unit(benchmark::kMicrosecond);

} // namespace
