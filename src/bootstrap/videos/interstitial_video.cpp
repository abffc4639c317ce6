/*
 * Decides when an interstitial may come, and shows it. The manager holds the rules and the moment
 * of its init, the viewer the time of the last video; a request to show goes through the manager's
 * isReadyToShow, which weighs both, and answers false at once if it is refused. The manager that
 * was initialised last is the one that code without the game's type gets.
 */
#include "bootstrap/videos/interstitial_video.h"

#include "bootstrap/host/game_api.h"
#include "bootstrap/host/game_pause_resume.h"
#include "bootstrap/videos/rewarded_video.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/ads/rewarded_ads.h"
#include "framework/signals/awaitable_callback.h"

#include <fmt/format.h>

#include <string_view>

namespace bootstrap {

namespace {

constexpr VideoKind interstitial{.counter = InterstitialVideoManagerBase::KEY_WATCHED,
                                 .preloadList = "Interstitial.preloadVideo",
                                 .preloadUpdate = "updateInterstitialVideoStatus",
                                 .loadingTask = RewardedAds::getInterstitialLoadingTaskV2,
                                 .canShow = RewardedAds::canShowInterstitial,
                                 .load = RewardedAds::loadInterstitial,
                                 .show = RewardedAds::showInterstitial};

ProcessValue<IInterstitialVideoManager*> chosenInterstitials;

bool isTooEarly(BackendTime last, float minInterval, std::string_view what) {
    // The time passed is in milliseconds, the interval in seconds: with 30, it is too early at
    // 29999 and no longer at 30000.
    if (static_cast<float>(BackendTime::Now().timeSince(last)) >= minInterval * 1000) {
        return false;
    }
    logInfo(fmt::format("[Interstitials] not enough time ({}s) since {}", minInterval, what));
    return true;
}

} // namespace

IInterstitialVideoManager* InterstitialVideoManager<>::Instance() { return *chosenInterstitials; }

IInterstitialVideoViewer* InterstitialVideoManager<>::Viewer() {
    return *chosenInterstitials ? &(*chosenInterstitials)->viewer() : nullptr;
}

InterstitialVideoManagerBase::InterstitialVideoManagerBase() : VideoManagerBase(interstitial) {}

void InterstitialVideoManagerBase::init(const SkelderGameApiPtr& gameApi,
                                        std::shared_ptr<const IInterstitialVideoRules> newConfig) {
    *chosenInterstitials = this;
    // Copied before the pointer is moved on in the next line; the other way round, config_ could
    // end up empty.
    config_ = newConfig;
    start(gameApi->context(), std::move(newConfig));
    startTime_ = BackendTime::Now();
}

// The checks stop at the first that fails, so a refusal logs one reason at most. The availability
// that is already known comes first, and the network is asked last, for its answer at this moment.
bool InterstitialVideoManagerBase::isReadyToShow() {
    if (!isVideoAvailable_.value() ||
        isTooEarly(viewer().lastVideoTime().value(), config_->minIntervalBetweenImpressions(),
                   "last interstitial") ||
        isTooEarly(startTime_, config_->minIntervalAfterStart(), "start")) {
        return false;
    }
    IRewardedVideoViewer* rewarded = RewardedVideoManager<>::Viewer();
    // Without an initialised manager for rewarded videos there is no viewer, and this interval
    // doesn't count.
    if (rewarded && isTooEarly(rewarded->lastVideoTime().value(),
                               config_->minIntervalAfterRewardedVideo(), "last rewarded video")) {
        return false;
    }
    return config_->canShowVideoForPlayer() && RewardedAds::canShowInterstitial();
}

void InterstitialVideoManagerBase::wantVideos(bool areWanted) {
    // This only switches them on: false changes nothing, and a second true doesn't load again.
    if (areWanted && !RewardedAds::isInterstitialEnabled()) {
        RewardedAds::setIsInterstitialEnabled(true);
        RewardedAds::loadInterstitial();
    }
}

bool InterstitialVideoManagerBase::isUnwanted() const {
    return !RewardedAds::isInterstitialEnabled();
}

void InterstitialVideoViewerBase::init(SkelderGameApiPtr newApi) {
    api_ = std::move(newApi);
    GamePauseResume::onGameResume().subscribe(
        api_->context(), bind(std::ref(*this), &InterstitialVideoViewerBase::onGameResume));
}

void InterstitialVideoViewerBase::onGameResume() {
    // A return to the game counts like a video that has just ended, so the interval between two
    // interstitials starts anew. If the time isn't valid, the old value stays.
    if (BackendTime::isTimeValid()) {
        lastVideoTime_.setValue(BackendTime::Now());
    }
}

// Each branch sees to an answer, so whoever awaits the task goes on in any case. Unlike with
// rewarded videos, the player is told nothing when none comes.
Task<bool>
InterstitialVideoViewerBase::showRoute(const std::shared_ptr<VideoAnalyticsParameters>& figures,
                                       Log log) {
    AwaitableCallback<bool> shown;
    if (!api_) {
        logError("InterstitialVideo not enabled");
        shown.CallCallback(false);
    } else if (!manager_.isReadyToShow()) {
        shown.CallCallback(false);
    } else {
        show(figures, std::move(log), shown);
    }
    return shown.Async();
}

} // namespace bootstrap
