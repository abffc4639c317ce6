/*
 * Chooses the decor that a player may get for watching a video. For paid decor it takes the
 * cheapest one, unless it is bought already; for free decor it draws one with a seed made from the
 * player and the task. Nothing is stored: the same input gives the same choice.
 */
#include "game/farm/story/video_decor.h"

#include "engine/values/random.h"
#include "framework/ads/rewarded_ads.h"
#include "game/farm/story/paid_decor.h"
#include "game/player/api.h"
#include "game/player/player.h"

#include <algorithm>

namespace game {

bool VideoDecor::isPaidDecorBought(int taskId, int serverId) {
    const Player& player = Api::Instance().currentPlayer();
    return PaidDecorActionUtils::hasPlayerPaidDecor(player, taskId, serverId) ||
           std::ranges::count(player.paidDecor, taskId) > 0; // from when there was only one
}

int VideoDecor::getCheapestPaidDecor(const std::vector<SerTask::PricePair>& prices) {
    constexpr int lastFree = 13;
    const SerTask::PricePair* cheapest = nullptr;
    for (const SerTask::PricePair& known : prices) {
        // Ids up to 13 are passed over, and the first of equal prices stays. With id 13 at 5, 14
        // at 30, 15 at 20 and 16 at 20 the answer is 15.
        if (known.serverId > lastFree && (!cheapest || known.price < cheapest->price)) {
            cheapest = &known;
        }
    }
    return cheapest ? cheapest->serverId : -1;
}

int VideoDecor::getVideoDecorId(const SerTask& task) {
    int cheapest = getCheapestPaidDecor(task.paidDecorPrices);
    bool canWatch = RewardedAds::canShowRewarded();
    // Without any paid decor `cheapest` is -1, so both branches give -1.
    return canWatch && !isPaidDecorBought(task.taskId, cheapest) ? cheapest : -1;
}

std::uint32_t VideoDecor::getSeed(int taskId) {
    std::int64_t created = Api::Instance().currentPlayer().created / 10000;
    // Unsigned, so a large product wraps round. The + 1 keeps task 0 from giving every player the
    // seed 0.
    return static_cast<std::uint32_t>(created) * static_cast<std::uint32_t>(taskId + 1);
}

int VideoDecor::getFreeDecorForVideo(int taskId, const std::vector<int>& freeIds) {
    if (freeIds.empty() || !RewardedAds::isRewardedVideoEnabled()) {
        return -1;
    }
    // The draw is a place in the list, so the same decor comes back only if the ids come in the
    // same number and order.
    int index = SeededRandom(getSeed(taskId)).below(static_cast<int>(freeIds.size()));
    return freeIds[static_cast<std::size_t>(index)];
}

} // namespace game
