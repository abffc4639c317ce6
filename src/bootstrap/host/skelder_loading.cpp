/*
 * Builds the loading steps for the counters, the server's time and the remote config. Each
 * function only packs its arguments into a step; the services are called when that step runs.
 */
#include "bootstrap/host/skelder_loading.h"

#include "bootstrap/host/skelder_analytics.h"
#include "bootstrap/remote_config/remote_config_manager.h"
#include "bootstrap/time/backend_time_manager.h"
#include "framework/loading/loading_task_v2.h"

namespace bootstrap {

LoadingTaskV2Ptr SkelderLoading::getLoadingTask(SkelderFeatures features) {
    auto tasks = std::make_shared<LoadingTaskListV2>("SkelderLoading");
    // The step holds the api itself, and `init` asks it for the player's id only when the step
    // runs.
    tasks->addTask(LoadingTaskV2::create("SkelderAnalytics", [api = std::move(features.api)] {
        return SkelderAnalytics::Instance().init(api);
    }));
    return tasks;
}

LoadingTaskV2Ptr SkelderLoading::getTimeLoadingTask(SkelderFeatures features,
                                                    std::function<Task<>()> askServer) {
    return LoadingTaskV2::create("BackendTime", [api = std::move(features.api), askServer] {
        return BackendTimeManager::start(api->context(), askServer);
    });
}

LoadingTaskV2Ptr
SkelderLoading::getRemoteConfigLoadingTask(std::function<JSONObject()> package,
                                           std::shared_ptr<IRemoteAbTestRunner> runner) {
    return LoadingTaskV2::create("RemoteConfig", [=] {
        RemoteConfigManager& manager = RemoteConfigManager::Instance();
        // Has to come before `initAbTests`, which gives up without a package. If the step runs
        // again, this call lays the player's variants over the new package, and `initAbTests`
        // returns at once.
        manager.setRemoteConfig(JSONObject::read<RemoteConfigPackage>(package()));
        return manager.initAbTests(runner);
    });
}

} // namespace bootstrap
