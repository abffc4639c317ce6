#pragma once

#include "game/player/fwd.h"
#include "game/shops/fwd.h"
#include "match3/board/host/booster.h"

#include <cstdint>

namespace game {

// How actions change what a player owns. Nothing is ever less than 0, and a negative amount changes
// nothing.

struct CoinsPendingActionUtils {
    static void addCoins(Player& player, int coins);
    static void subtractCoins(Player& player, int coins);
};

struct CrystalsPendingActionsUtils {
    static void addCrystals(Player& player, int crystals);
    static void subtractCrystals(Player& player, int crystals);
};

struct ExperiencePendingActionUtils {
    static void addExperience(Player& player, int amount);
};

struct AvatarPendingActionUtils {
    static void setAvatar(Player& player, int avatar); // a negative one means the first
};

// A booster's place in the record is its number.
struct BoostersPendingActionUtils {
    static constexpr int MaxBoosters = 1000; // far more than there will be

    static void addBoosterByServerId(Player& player, int serverId, int quantity);
    static void addBoosterByBoosterId(Player& player, Booster booster, int quantity) {
        addBoosterByServerId(player, static_cast<int>(booster), quantity);
    }
    static void subtractBoosterByServerId(Player& player, int serverId, int quantity);
};

struct LivesPendingActionsUtils {
    // Nobody has them for more than a day ahead, whatever his record says.
    static constexpr std::int64_t MaxUnlimitedLives = 86'400'000;

    static std::int64_t endOfUnlimitedLives(const Player& player);
    // Lengthens the unlimited lives that the player has at that time, or lets new ones begin then.
    static void addUnlimitedLives(Player& player, std::int64_t startTime, std::int64_t duration);
};

struct TransactionsPendingActionsUtils {
    static void addGift(Player& player, const BonusGift& gift, std::int64_t time);
};

} // namespace game
