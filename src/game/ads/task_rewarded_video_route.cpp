#include "game/ads/task_rewarded_video_route.h"

#include "game/player/api_pending_actions.h"
#include "game/player/rewarded_video_action.h"

#include <utility>

namespace game {

namespace {

constexpr int coinsForFirst = 60;

void giveReward(int coins) {
    RewardedVideoAction action;
    action.gift.coins = coins;
    ApiPendingActions::Instance().addAction(action);
}

} // namespace

void TaskRewardedVideoRoute::startRewardedVideoRoute(RewardedVideoReferrer referrer,
                                                     GameScene& /*scene*/, CallbackVoid callback) {
    RewardedVideoViewer::showVideoAndLoadNextRoute(referrer, [callback](bool isWatched) {
        if (isWatched) {
            giveReward(coinsForFirst);
        }
        callback();
    });
}

} // namespace game
