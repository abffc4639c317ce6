#include "game/scenes/every_scene_loading.h"

#include "engine/values/process_value.h"
#include "framework/loading/loading_task_list.h"
#include "framework/native/anr_check.h"
#include "game/videos/interstitial_manager.h"
#include "game/videos/rewarded_video_manager.h"

#include <fmt/format.h>

namespace game {

namespace {

ProcessValue<int> scenesLoaded;
ProcessValue<bool> isFirstLoadingFinished;

void markFirstLoadingFinished() {
    *isFirstLoadingFinished = true;
    AnrCheck::setMessage("FirstLd.fn");
}

} // namespace

LoadingTaskPtr EverySceneLoading::getEverySceneLoadingTask(std::string_view sceneName) {
    std::string id = fmt::format("ScL.{}{}", AnrCheck::shortenName(sceneName), ++*scenesLoaded);
    return LoadingTaskList::createFromList(
        {LoadingTaskSimple::createSync([id] { AnrCheck::setMessage(id); }),
         RewardedVideoManager::Instance().getRewardedAdsTask(),
         InterstitialManager::Instance().getRewardedAdsTask()});
}

LoadingTaskPtr EverySceneLoading::getOnFirstLoadingFinishedTask() {
    if (*isFirstLoadingFinished) {
        return LoadingTaskSimple::createEmpty();
    }
    return LoadingTaskSimple::createSync(markFirstLoadingFinished);
}

} // namespace game
