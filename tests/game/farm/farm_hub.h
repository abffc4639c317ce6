#pragma once

#include "framework/storage/key_value.h"
#include "game/devtools/farm/farm_on_day.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/people/world_heros_controller.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/world/world_holder.h"
#include "game/hub/choose_level_scene.h"
#include "game/lives/life_manager.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/scene_test.h"
#include "game/shops/coins_manager.h"
#include "match3/features/match3_config.h"

namespace game {

// The hub with the farm of a player who has finished so many days. Nothing opens by itself.
class FarmHub : public SceneTest {
public:
    FarmHub() {
        KeyValue::setPrefix("tillowmere");
        Match3Config::init();
        LifeManager::Instance().init();
        bool isLoaded = false;
        LoadingTaskExecutor::execute(WorldHolder::Instance().getLoadingTask(),
                                     [&] { isLoaded = true; });
        EXPECT_TRUE(waitFor(10, [&] { return isLoaded; }));
    }

    WorldRenderer& open(int day) {
        Player& player = Api::Instance().playerBypassingActions();
        player.completedTasks = tasksDoneAfterDay(day);
        player.finishedDay = day;
        player.level.assign(100, 1000);
        TaskManager::Instance().init();
        CoinsManager::Instance().init();
        ChooseLevelScene::Params params;
        params.customRoute = [](ChooseLevelScene&) {};
        LoadingTaskExecutor::execute(ChooseLevelScene::getLoadingTask(params));
        arrive();
        map_ = Object::findAnywhere<WorldRenderer>();
        return map();
    }
    WorldRenderer& map() { return *map_; }
    Hero3D& hero(std::string_view id) { return *map().heroesController().getHero(id); }

private:
    Ref<WorldRenderer> map_;
};

} // namespace game
