/*
 * Keeps the answer to whether a video can be offered and goes on asking the network for it.
 * `start` stores the config, publishes a first answer and leaves `watch` running until the
 * context's token is cancelled. Its loop and `refresh` both end in `setFillRate`, which joins the
 * player's permission with the network's answer. `preloading` builds loading steps that run the
 * same checks.
 */
#include "bootstrap/videos/video_manager_base.h"

#include "bootstrap/host/skelder_analytics.h"
#include "framework/ads/rewarded_ads.h"
#include "framework/loading/loading_task_v2.h"

#include <utility>

namespace bootstrap {

namespace {

constexpr double whileThereIsNone = 1;
constexpr double whileThereIsOne = 10;
// A network that found no video, or no connection, may find one later.
constexpr int looksBeforeAnotherLoad = 30;

} // namespace

void VideoManagerBase::start(ISubjectContext& context, std::shared_ptr<const IVideoConfig> config) {
    config_ = std::move(config);
    refreshAvailability();
    refresh();
    watching_.end();
    watching_ = watch(SubjectExtensions::getCancellationToken(context));
}

void VideoManagerBase::refreshAvailability() {
    if (!config_) {
        return;
    }
    if (!isVideoEnabled_.value()) {
        isVideoEnabled_.setValue(isAllowedForPlayer());
    }
    // Under OnlyPreloadIfCanShow nothing is wanted until the player's permission comes; the two
    // other policies want videos from the first call.
    wantVideos(isVideoEnabled_.value() ||
               config_->preloadPolicy() != VideoAdPreloadPolicy::OnlyPreloadIfCanShow);
}

void VideoManagerBase::setFillRate(bool fillRate) {
    if (!isVideoAvailable_.value()) {
        refreshAvailability();
    }
    isVideoAvailable_.setValue(isVideoEnabled_.value() && fillRate);
}

Task<> VideoManagerBase::watch(Cancellation end) {
    for (int misses = 0; !end.isCancelled();) {
        if (isUnwanted()) {
            if (!isVideoAvailable_.value()) {
                refreshAvailability();
            }
            // This wait comes on top of the one at the loop's end: without a video the looks are
            // then 10 + 1 = 11 seconds apart.
            co_await seconds(whileThereIsOne);
            if (end.isCancelled()) {
                break;
            }
        }
        bool isThere = kind_.canShow();
        setFillRate(isThere);
        // Misses add up and are not reset by a video found in between; the 30th and the 60th each
        // ask for another load.
        if (!isThere && ++misses % looksBeforeAnotherLoad == 0) {
            if (!config_->manualInit()) {
                RewardedAds::performInit();
            }
            kind_.load();
        }
        co_await seconds(isThere ? whileThereIsOne : whileThereIsNone);
    }
}

std::int32_t VideoManagerBase::countImpressions() const {
    return SkelderAnalytics::Instance().getIntDataKey(kind_.counter);
}

void VideoManagerBase::saveImpression() {
    wasShownInSession_.setValue(true);
    SkelderAnalytics::Instance().setDataKey(kind_.counter, countImpressions() + 1);
}

LoadingTaskV2Ptr VideoManagerBase::preloading(bool manualInit) {
    // The permission is looked up first, so that `wantVideos` has its answer before the network's
    // own steps.
    LoadingTaskV2::Tasks steps{
        LoadingTaskV2::create(kind_.preloadUpdate, [this] { refreshAvailability(); })};
    if (!manualInit) {
        steps.push_back(RewardedAds::getInitLoadingTaskV2());
    }
    steps.push_back(kind_.loadingTask());
    // So that no button is dim for the first second of a scene.
    steps.push_back(LoadingTaskV2::create("refresh", [this] { refresh(); }));
    return LoadingTaskV2::create(kind_.preloadList, std::move(steps));
}

} // namespace bootstrap
