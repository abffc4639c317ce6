#include "game/videos/rewarded_video_component.h"

#include "engine/objects/field_kinds.h"
#include "framework/ads/rewarded_ads.h"
#include "framework/time/each_second.h"
#include "framework/time/time_utils.h"
#include "game/player/api.h"
#include "game/player/api_online.h"
#include "game/player/player.h"
#include "game/scenes/widgets/backward_timer.h"

namespace game {

void RewardedVideoComponent::describe(ComponentClass& c) {
    c.required("rewardedVideoState", &RewardedVideoComponent::rewardedVideoState_);
    c.required("timer", &RewardedVideoComponent::timer_);
}

std::int64_t RewardedVideoComponent::nextVideoTime() {
    const Player& player = Api::Instance().currentPlayer();
    return player.lastRewardedVideoWatch + player.rewardedVideoEvery;
}

void RewardedVideoComponent::onEnable() {
    EachSecond::Instance().signalEachSecond.AddListener(
        bind(this, &RewardedVideoComponent::setState));
    timer_->startTimer(nextVideoTime());
    setState();
}

void RewardedVideoComponent::onDisable() {
    EachSecond::Instance().signalEachSecond.RemoveListener(
        bind(this, &RewardedVideoComponent::setState));
}

void RewardedVideoComponent::setState() { rewardedVideoState_.setState(currentState()); }

RewardedVideoComponent::RewardedVideoState RewardedVideoComponent::currentState() {
    std::int64_t next = nextVideoTime();
    return next > TimeUtilsMS::Now() ? RewardedVideoState::Wait
           : next > 0 && ApiOnline::isOnline() && RewardedAds::canShowRewarded()
               ? RewardedVideoState::Available
               : RewardedVideoState::NotAvailable;
}

} // namespace game
