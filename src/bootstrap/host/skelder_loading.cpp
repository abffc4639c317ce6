#include "bootstrap/host/skelder_loading.h"

#include "bootstrap/host/skelder_analytics.h"
#include "framework/loading/loading_task_v2.h"

namespace bootstrap {

LoadingTaskV2Ptr SkelderLoading::getLoadingTask(SkelderFeatures features) {
    auto tasks = std::make_shared<LoadingTaskListV2>("SkelderLoading");
    tasks->addTask(LoadingTaskV2::create("SkelderAnalytics", [api = std::move(features.api)] {
        return SkelderAnalytics::Instance().init(api);
    }));
    return tasks;
}

} // namespace bootstrap
