#include "engine/engine_loop.h"
#include "engine/frame/clock.h"
#include "framework/time/time_utils.h"
#include "game/farm/builder_manager.h"
#include "game/farm/rules_manager.h"
#include "game/player/api.h"
#include "game/player/player.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// Every change of the player's record is heard by all who produce. Asked for are at most 50 µs.
void aChangeIsHeardByAllManagers(benchmark::State& state) {
    ScriptedClock clock;
    ClockScope scope(clock);
    resetProcess();
    if (!RulesManager::Instance().rules().isUsable()) {
        state.SkipWithError("There are no rules");
    }
    BuilderManager::Instance().init();
    PlayerBuilder& farm = Api::Instance().currentPlayer().builder;
    for (int id = 0; id < RulesManager::Instance().rules().config.totalFields; ++id) {
        *farm.getField(id) = {BarnProductId::Wheat, TimeUtilsMS::Now()};
    }
    for (auto _ : state) {
        ++farm.getField(0)->time;
        Api::Instance().notifyPlayerUpdated();
    }
    resetProcess();
}
BENCHMARK(aChangeIsHeardByAllManagers);

} // namespace
} // namespace game
