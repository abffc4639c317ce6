/*
 * Shows rewarded videos and, where asked to, waits for the next one before it answers. The manager
 * tells whether a video is ready; the viewer's ways of showing all go through showRoute, and two
 * of them then pass through waitUntilFillRateInteractive, which covers the scene meanwhile.
 * Manager and viewer each need their init first: until the viewer has its api_, requests are
 * logged as errors and answered with false or, after a wait, by the time that has passed.
 */
#include "bootstrap/videos/rewarded_video.h"

#include "bootstrap/host/game_api.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/ads/rewarded_ads.h"
#include "framework/signals/awaitable_callback.h"
#include "framework/texts/translation.h"

namespace bootstrap {

namespace {

constexpr VideoKind rewarded{.counter = RewardedVideoManagerBase::KEY_WATCHED,
                             .preloadList = "RewardedVideo.preloadVideo",
                             .preloadUpdate = "updateRewardedVideoStatus",
                             .loadingTask = RewardedAds::getRewardedLoadingTaskV2,
                             .canShow = RewardedAds::canShowRewarded,
                             .load = RewardedAds::loadRewarded,
                             .show = RewardedAds::showVideo};

ProcessValue<IRewardedVideoManager*> chosenVideos;

Task<> initialWaitFillRate(double maxLoadTime) {
    logWarning("Starting wait for Fill Rate");
    Task<> filling = RewardedAds::waitUntilFillRateAsync(AdType::RewardedVideo, maxLoadTime);
    co_await filling;
    logWarning("Finishing wait for Fill Rate");
}

} // namespace

IRewardedVideoManager* RewardedVideoManager<>::Instance() { return *chosenVideos; }

IRewardedVideoViewer* RewardedVideoManager<>::Viewer() {
    return *chosenVideos ? &(*chosenVideos)->viewer() : nullptr;
}

RewardedVideoManagerBase::RewardedVideoManagerBase() : VideoManagerBase(rewarded) {}

void RewardedVideoManagerBase::init(const SkelderGameApiPtr& gameApi,
                                    std::shared_ptr<const IRewardedVideoRules> config) {
    *chosenVideos = this;
    start(gameApi->context(), std::move(config));
}

bool RewardedVideoManagerBase::isReadyToShow() {
    // The known availability may be out of date, so the network is asked as well; both must agree.
    return isVideoAvailable_.value() && RewardedAds::canShowRewarded();
}

void RewardedVideoManagerBase::wantVideos(bool areWanted) {
    RewardedAds::setIsRewardedVideoEnabled(areWanted);
}

LoadingTaskV2Ptr
RewardedVideoManagerBase::loading(CallbackVoid init, LoadingTaskV2Ptr preloading,
                                  std::shared_ptr<const IRewardedVideoRules> config) {
    LoadingTaskV2::Tasks steps{LoadingTaskV2::create("init", std::move(init)),
                               std::move(preloading)};
    // Only this policy makes the loading wait for a video. The step holds the config itself, as it
    // runs after this function has returned.
    if (config->preloadPolicy() == VideoAdPreloadPolicy::WaitUntilPreloaded) {
        steps.push_back(LoadingTaskV2::create("WaitFillRate", [config] {
            return initialWaitFillRate(config->maxLoadTimeInitial());
        }));
    }
    return LoadingTaskV2::create("RewardedVideoManager.loading", std::move(steps));
}

void RewardedVideoViewerBase::init(SkelderGameApiPtr newApi,
                                   std::shared_ptr<const IRewardedVideoRules> config) {
    api_ = std::move(newApi);
    config_ = std::move(config);
}

void RewardedVideoViewerBase::showNoVideoFillRateToast() {
    if (!api_) {
        logError("RewardedVideo not enabled");
        return;
    }
    api_->activeScene().showToast(
        Translation::_("The video is not available now. Please try again later"));
}

void RewardedVideoViewerBase::showRoute(const Figures& figures, Log log, CallbackSuccess callback) {
    if (api_ && manager_.isReadyToShow()) {
        show(figures, std::move(log), std::move(callback));
        return;
    }
    // Refused requests are answered too, after the message to the player; the callers that wait
    // for the next video rely on that.
    showNoVideoFillRateToast();
    callback(false);
}

void RewardedVideoViewerBase::showAndLoadNext(const Figures& figures, Log log,
                                              CallbackSuccess callback) {
    BackendTime start = BackendTime::Now();
    // The log is copied here, not moved, because the callback needs it again. It captures the
    // figures by pointer as well, so they outlive this call.
    showRoute(figures, log, [=, this](bool isWatched) {
        waitUntilFillRateInteractive([=, this] {
            // Measured from before the video until after the wait for the next one, in
            // milliseconds. If a video fails after 12 seconds and the wait takes 18, that makes
            // 30000, and the callback gets true; at 29999 it gets false, and the figures say 29
            // seconds.
            auto elapsed = static_cast<std::int32_t>(BackendTime::Now().timeSince(start));
            // The log reads these same figures, so they must be filled in before it is called.
            figures->isSuccess = isWatched;
            figures->timeHasPassedSeconds = elapsed / 1000;
            figures->fillRate = manager_.isReadyToShow();
            attempt([&] { log(VideoAdAnalyticsEvent::ImpressionInfo); });
            callback(isWatched || elapsed >= SECONDS_DELAY_FOR_RV * 1000);
        });
    });
}

Task<bool> RewardedVideoViewerBase::showAndWait(const Figures& figures, Log log) {
    AwaitableCallback<bool> shown;
    // The answer is whether this video was watched; the wait only delays it, and its length
    // doesn't matter here.
    showRoute(figures, std::move(log), [=, this](bool isWatched) {
        waitUntilFillRateInteractive([=] { shown.CallCallback(isWatched); });
    });
    return shown.Async();
}

Task<> RewardedVideoViewerBase::waitUntilFillRateInteractive(CallbackVoid callback) {
    // The init sets config_ along with api_, so this check covers both. Without them there is no
    // wait, and the callback is called at once.
    if (api_) {
        CallbackVoid uncover = coverScene(api_);
        Task<> filling =
            RewardedAds::waitUntilFillRateAsync(AdType::RewardedVideo, config_->maxLoadTime());
        co_await filling;
        uncover();
        // Before the callback, since showAndLoadNext asks isReadyToShow there, which reads the
        // availability that this brings up to date.
        manager_.checkVideoAvailability();
    }
    callback();
}

} // namespace bootstrap
