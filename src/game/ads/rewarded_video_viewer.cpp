/*
 * Plays rewarded videos behind a loading cover, reports each step and passes on whether the video
 * was watched. showVideoAndLoadNextRoute builds on showVideoRoute and adds the reward and a second
 * cover while the next video loads.
 */
#include "game/ads/rewarded_video_viewer.h"

#include "engine/values/process_value.h"
#include "framework/ads/rewarded_ads.h"
#include "framework/time/time_utils.h"
#include "game/analytics/analytics_manager.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/loading_overlay.h"
#include "game/videos/rewarded_video_manager.h"

#include <utility>

namespace game {

namespace {

// Limits the wait for the next video, so that the cover can't stay for good.
constexpr double MAX_LOAD_TIME = 6.5;

ProcessValue<std::int64_t> lastRewardedTime;

} // namespace

void RewardedVideoViewer::showVideoRoute(RewardedVideoReferrer referrer, CallbackSuccess callback) {
    using Action = AnalyticsManager::RewardedVideoAction;
    auto report = [referrer](Action action) {
        AnalyticsManager::Instance().logRewardedVideo(referrer, action);
    };
    auto waiting = std::make_shared<LoadingOverlay::Cover>(GameScene::activeScene());
    report(Action::Start);
    RewardedAds::showVideo(
        [=](bool isWatched) {
            waiting->end();
            if (isWatched) {
                // Flag and time are set before the callback runs, so it already finds them up to
                // date. A cancelled video leaves both alone.
                RewardedVideoManager::Instance().setIsRewardedVideoShown(true);
                *lastRewardedTime = TimeUtilsMS::Now();
            }
            report(isWatched ? Action::Finish : Action::Cancel);
            callback(isWatched);
            RewardedAds::loadRewarded();
        },
        [=] { report(Action::Click); });
}

void RewardedVideoViewer::showVideoAndLoadNextRoute(RewardedVideoReferrer referrer,
                                                    CallbackVoid give, CallbackSuccess callback) {
    // An empty `give` is allowed and skipped.
    showVideoRoute(referrer, [give, callback](bool isWatched) {
        if (isWatched && give) {
            give();
        }
        auto waiting = std::make_shared<LoadingOverlay::Cover>(GameScene::activeScene());
        // This runs inside the callback of showVideoRoute, so the wait begins before that method
        // calls loadRewarded. The final callback gets the result of the video, not of the loading.
        RewardedAds::waitUntilFillRate(AdType::RewardedVideo, MAX_LOAD_TIME, [=] {
            waiting->end();
            callback(isWatched);
        });
    });
}

std::int64_t RewardedVideoViewer::lastRewardedTimeMs() { return *lastRewardedTime; }

} // namespace game
