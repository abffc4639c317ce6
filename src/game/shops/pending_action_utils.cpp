/*
 * Changes a player's record in place for actions that grant or take things; addGift spreads a
 * whole gift over the other helpers. The record holds all the state, and the time comes in as an
 * argument, so the same action on the same record gives the same result whenever it is applied.
 */
#include "game/shops/pending_action_utils.h"

#include "game/player/amounts.h"
#include "game/player/player.h"
#include "game/shops/bonus_gift.h"

#include <algorithm>

namespace game {

namespace {

// Null for a number that no booster has.
int* boosterCount(Player& player, int serverId) {
    // Checked before the cast and the resize, so a wild number can't make the record grow past
    // MaxBoosters places.
    if (serverId < 0 || serverId >= BoostersPendingActionUtils::MaxBoosters) {
        return nullptr;
    }
    auto index = static_cast<std::size_t>(serverId);
    // Places up to this number are filled with zeros. The pointer returned is good until the next
    // resize, so use it at once.
    if (index >= player.boosters.size()) {
        player.boosters.resize(index + 1);
    }
    return &player.boosters[index];
}

} // namespace

void CoinsPendingActionUtils::addCoins(Player& player, int coins) {
    player.coins = increased(player.coins, coins);
}
void CoinsPendingActionUtils::subtractCoins(Player& player, int coins) {
    player.coins = decreased(player.coins, coins);
}

void CrystalsPendingActionsUtils::addCrystals(Player& player, int crystals) {
    player.crystals = increased(player.crystals, crystals);
}
void CrystalsPendingActionsUtils::subtractCrystals(Player& player, int crystals) {
    player.crystals = decreased(player.crystals, crystals);
}

void ExperiencePendingActionUtils::addExperience(Player& player, int amount) {
    player.experience = increased(player.experience, amount);
}

void AvatarPendingActionUtils::setAvatar(Player& player, int avatar) {
    player.avatar = avatar < 0 ? 1 : avatar;
}

void BoostersPendingActionUtils::addBoosterByServerId(Player& player, int serverId, int quantity) {
    if (int* count = boosterCount(player, serverId)) {
        *count = increased(*count, quantity);
    }
}
void BoostersPendingActionUtils::subtractBoosterByServerId(Player& player, int serverId,
                                                           int quantity) {
    if (int* count = boosterCount(player, serverId)) {
        *count = decreased(*count, quantity);
    }
}

std::int64_t LivesPendingActionsUtils::endOfUnlimitedLives(const Player& player) {
    return player.unlimitedLifesStartTime +
           std::min(player.unlimitedLifesDuration, MaxUnlimitedLives);
}

void LivesPendingActionsUtils::addUnlimitedLives(Player& player, std::int64_t startTime,
                                                 std::int64_t duration) {
    // A gift without lives comes here too, and must not overwrite the start and duration in the
    // record.
    if (duration <= 0) {
        return;
    }
    std::int64_t& start = player.unlimitedLifesStartTime;
    std::int64_t& whole = player.unlimitedLifesDuration;
    // Taken before start and whole change, since both refer to the fields it is computed from.
    std::int64_t end = endOfUnlimitedLives(player);
    // Not the clock decides whether they still last: the action may be applied again much later.
    if (startTime >= end) {
        start = startTime;
        whole = duration;
    } else if (whole + duration <= MaxUnlimitedLives) {
        whole += duration;
    } else {
        // The day counts from now on, or whoever buys one while an hour lasts would get less.
        start = std::max(start, startTime);
        // Say an hour began at 0 and a day is bought at 1,800,000. The start moves there, and
        // 3,600,000 - 1,800,000 + 86,400,000 is cut to 86,400,000: a full day from the purchase.
        // Counted from the old start, it would end half an hour sooner.
        whole = std::min(end - start + duration, MaxUnlimitedLives);
    }
}

void TransactionsPendingActionsUtils::addGift(Player& player, const BonusGift& gift,
                                              std::int64_t time) {
    CoinsPendingActionUtils::addCoins(player, gift.coins);
    CrystalsPendingActionsUtils::addCrystals(player, gift.crystals);
    for (const auto& [booster, quantity] : gift.boosters) {
        BoostersPendingActionUtils::addBoosterByBoosterId(player, booster, quantity);
    }
    LivesPendingActionsUtils::addUnlimitedLives(player, time, gift.unlimitedLivesTime);
}

} // namespace game
