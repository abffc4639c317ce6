#include "game/devtools/farm/farm_on_day.h"

#include "framework/loading/loading_task_list.h"
#include "game/farm/builder_manager.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/world/world_holder.h"
#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

namespace {

Task<> run(LoadingTaskPtr steps) {
    TaskSource<> done;
    LoadingTaskExecutor::execute(steps, [done] { done.complete(); });
    return done.task();
}

Task<> drawFarm(Ref<WorldRenderer> map, int day) {
    Task<> going = goToFarmDay(day);
    co_await going;
    Task<> drawing =
        run(map->getDrawAllWorldLoadingTask(std::make_unique<PlayersWorldStateInfo>()));
    co_await drawing;
}

} // namespace

std::vector<CompletedTask> tasksDoneAfterDay(int day) {
    return WorldHolder::Instance().tasks().getTasksDoneAfterDay(day);
}

Task<> goToFarmDay(int day) {
    Task<> loading = run(WorldHolder::Instance().getLoadingTask());
    co_await loading;
    Player& player = Api::Instance().playerBypassingActions();
    player.completedTasks = tasksDoneAfterDay(day);
    TaskManager::Instance().onPlayerUpdated(player);
    BuilderManager::Instance().init();
}

void showFarmOnDay(WorldRenderer& map, int day) { drawFarm(&map, day); }

} // namespace game
