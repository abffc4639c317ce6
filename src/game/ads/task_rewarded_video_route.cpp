/*
 * Runs a coroutine that shows a video, pays its coins and offers a second one in a pop-up. Each
 * round waits for the video and then for the pop-up to close; the callback comes after the loop,
 * however it ended.
 */
#include "game/ads/task_rewarded_video_route.h"

#include "engine/frame/task.h"
#include "framework/ads/rewarded_ads.h"
#include "framework/signals/awaitable_callback.h"
#include "game/analytics/statistics2.h"
#include "game/player/api_pending_actions.h"
#include "game/player/rewarded_video_action.h"
#include "game/scenes/game_scene.h"
#include "game/videos/rewarded_video_pop_up.h"

#include <fmt/format.h>

#include <utility>

namespace game {

namespace {

constexpr int coinsForOne = 60;
constexpr int coinsForTwo = 150; // with those for the first

// Hands the coins over as a pending action, which needs no scene.
void giveReward(int coins) {
    RewardedVideoAction action;
    action.gift.coins = coins;
    ApiPendingActions::Instance().addAction(action);
}

// It goes on without the scene: whoever has watched a video has his coins, also if he can't be told.
Task<> watchVideos(RewardedVideoReferrer referrer, Ref<GameScene> scene, CallbackVoid callback) {
    bool goesOn = true;
    for (int watched = 1; goesOn; ++watched) {
        int coins = watched == 1 ? coinsForOne : coinsForTwo;
        AwaitableCallback<bool> ended;
        // The second video pays just the difference, 150 - 60 = 90, because the first 60 have
        // already been given.
        RewardedVideoViewer::showVideoAndLoadNextRoute(
            referrer, [=] { giveReward(watched == 1 ? coins : coins - coinsForOne); }, ended);
        // Breaking off the second video keeps the coins of the first.
        if (!co_await ended) {
            break;
        }
        Statistics2::logFlowPoint("RewardedVideoTask", fmt::format("Video{}", watched));
        // Another round is possible only after the first video, so there are at most two. An offer
        // of 0 in the pop-up stands for none.
        bool canWatchMore = watched == 1 && RewardedAds::canShowRewarded();
        goesOn = false;
        // The scene may have gone during the video; then the loop ends without a pop-up.
        if (scene) {
            AwaitableCallback<bool> closed;
            RewardedVideoPopUp::createPopUp(*scene, {coins, canWatchMore ? coinsForTwo : 0},
                                            closed);
            goesOn = co_await closed;
        }
    }
    callback();
}

} // namespace

void TaskRewardedVideoRoute::startRewardedVideoRoute(RewardedVideoReferrer referrer,
                                                     GameScene& scene, CallbackVoid callback) {
    // The coroutine takes its arguments by value, so they survive its suspensions after this
    // method has returned.
    watchVideos(referrer, &scene, std::move(callback));
}

} // namespace game
