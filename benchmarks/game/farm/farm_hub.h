#pragma once

#include "engine/drawing/draw_list.h"
#include "engine/drawing/screen.h"
#include "engine/engine_loop.h"
#include "engine/frame/clock.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/ui/picture.h"
#include "engine/values/log.h"
#include "framework/loading/loading_task_list.h"
#include "game/components.h"
#include "game/devtools/farm/farm_on_day.h"
#include "game/farm/builder_manager.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/rules.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/world/world_holder.h"
#include "game/hub/choose_level_scene.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "match3/features/match3_config.h"

#include <functional>

namespace game {

// The hub of somebody who has finished that day of the story, with nine ripe fields and nobody else.
class FarmHub {
public:
    explicit FarmHub(int day, Vec2 size = {1920, 1080}) {
        screen().resize(size);
        platform().resources = std::make_shared<Resources>();
        registerAllComponents();
        Match3Config::init();
        bool isRead = false;
        LoadingTaskExecutor::execute(WorldHolder::Instance().getLoadingTask(),
                                     [&] { isRead = true; });
        while (!isRead) {
            rest(1);
        }
        Player& player = Api::Instance().playerBypassingActions();
        player.completedTasks = tasksDoneAfterDay(day);
        player.finishedDay = day;
        player.level.assign(100, 1000);
        player.builder.farmLevel = 30;
        for (int id = 0; id < 9; ++id) {
            *player.builder.getField(id) = {BarnProductId::Wheat, 1};
        }
        TaskManager::Instance().init();
        BuilderManager::Instance().init();
        ChooseLevelScene::Params params;
        params.customRoute = [](ChooseLevelScene&) {};
        LoadingTaskExecutor::execute(ChooseLevelScene::getLoadingTask(params));
        rest(240);
        map_ = Object::findAnywhere<WorldRenderer>();
    }
    ~FarmHub() { resetProcess(); }

    WorldRenderer& map() { return *map_; }
    void frame() {
        clock_.pass(1.0 / 60);
        runFrame(1.0f / 60);
        drawPicture(picture_);
        shown(picture_);
    }
    void rest(int frames) {
        for (int i = 0; i < frames; ++i) {
            waitForLoads();
            frame();
        }
    }

    std::function<void(const DrawList&)> shown = [](auto&&) {}; // called with each frame

private:
    LogCapture quiet_;
    ScriptedClock clock_;
    ClockScope scope_{clock_};
    Ref<WorldRenderer> map_;
    DrawList picture_;
};

} // namespace game
