#include "engine/engine_loop.h"
#include "engine/frame/clock.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "framework/loading/loading_task_list.h"
#include "framework/time/time_utils.h"
#include "game/devtools/farm/farm_on_day.h"
#include "game/farm/builder_manager.h"
#include "game/farm/growth/experience_manager.h"
#include "game/farm/rules_manager.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/world/world_holder.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/shops/crystals_manager.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// Every change of the player's record is heard by all managers of the farm, here on the thirtieth day.
// Asked for are at most 50 µs.
void aChangeIsHeardByAllManagers(benchmark::State& state) {
    ScriptedClock clock;
    ClockScope scope(clock);
    resetProcess();
    platform().resources = std::make_shared<Resources>();
    bool isRead = false;
    LoadingTaskExecutor::execute(WorldHolder::Instance().getLoadingTask(), [&] { isRead = true; });
    while (!isRead) {
        waitForLoads();
        runFrame(0);
    }
    if (!RulesManager::Instance().rules().isUsable()) {
        state.SkipWithError("There are no rules");
    }
    Player& player = Api::Instance().playerBypassingActions();
    player.completedTasks = tasksDoneAfterDay(30);
    CrystalsManager::Instance().init();
    ExperienceManager::Instance().init();
    TaskManager::Instance().init();
    BuilderManager::Instance().init();
    PlayerBuilder& farm = player.builder;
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
