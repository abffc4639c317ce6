#include "game/scenes/loading_scene.h"

#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"
#include "framework/loading/loading_task_list.h"
#include "game/scenes/loading_bar.h"

#include <memory>
#include <utility>

namespace game {

void LoadingScene::describe(ComponentClass& c) {
    c.required("loadingBar", &LoadingScene::loadingBar_);
}

LoadingTaskPtr LoadingScene::getLoadingTask(Callback<LoadingScene> opened) {
    return getOpenSceneLoadingTask<LoadingScene>("Loading", std::move(opened));
}

void LoadingScene::executeLoadingTaskInteractive(LoadingTaskPtr task, CallbackVoid callback) {
    if (!callback) {
        callback = [] {};
    }
    auto loading = std::make_shared<Ref<LoadingScene>>();
    LoadingTaskExecutor::execute(
        getLoadingTask([loading](LoadingScene& scene) { *loading = &scene; }),
        [loading, task = std::move(task), callback = std::move(callback)] {
            if (*loading) {
                (*loading)->runLoadingTask(task, callback);
            } else {
                logError("Failed to open Loading Scene");
                LoadingTaskExecutor::execute(task, callback);
            }
        });
}

void LoadingScene::runLoadingTask(const LoadingTaskPtr& task, CallbackVoid callback) {
    // The task may replace this scene, and go on after it.
    LoadingTaskExecutor::execute(
        task,
        [bar = loadingBar_, last = -1](std::int32_t percents) mutable {
            if (std::exchange(last, percents) != percents && bar) {
                bar->updatePercents(static_cast<float>(percents));
            }
        },
        std::move(callback));
}

} // namespace game
