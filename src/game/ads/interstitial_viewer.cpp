/*
 * Shows interstitials behind a loading cover and reports their steps to analytics.
 * showInterstitial asks InterstitialManager first and either enters showInterstitialRoute or
 * answers false at once; the route itself checks nothing.
 */
#include "game/ads/interstitial_viewer.h"

#include "engine/values/process_value.h"
#include "framework/ads/rewarded_ads.h"
#include "framework/time/time_utils.h"
#include "game/analytics/analytics_manager.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/loading_overlay.h"
#include "game/videos/interstitial_manager.h"

#include <utility>

namespace game {

namespace {

// Shared by the whole process, so it outlasts the scenes.
ProcessValue<std::int64_t> lastInterstitialTime;

} // namespace

void InterstitialViewer::showInterstitial(InterstitialPlacement placement,
                                          CallbackSuccess callback) {
    if (InterstitialManager::Instance().canShowInterstitial(placement)) {
        showInterstitialRoute(std::move(callback));
    } else {
        callback(false);
    }
}

void InterstitialViewer::showInterstitialRoute(CallbackSuccess callback) {
    using Action = AnalyticsManager::RewardedVideoAction;
    auto report = [](Action action) { AnalyticsManager::Instance().logInterstitialVideo(action); };
    // Both the route and the closing callback hold the cover, so it lives on after this method has
    // returned.
    auto waiting = std::make_shared<LoadingOverlay::Cover>(GameScene::activeScene());
    report(Action::Start);
    RewardedAds::showInterstitial(
        [=](bool isWatched) {
            waiting->end();
            *lastInterstitialTime = TimeUtilsMS::Now(); // the player was kept waiting in any case
            // An interstitial that was broken off gets no closing event, but its time has been
            // stored all the same.
            if (isWatched) {
                report(Action::Finish);
            }
            callback(isWatched);
        },
        [=] { report(Action::Click); });
}

std::int64_t InterstitialViewer::lastInterstitialTimeMs() { return *lastInterstitialTime; }

} // namespace game
