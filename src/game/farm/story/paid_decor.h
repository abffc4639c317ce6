#pragma once

#include "game/player/player.h"

#include <algorithm>

namespace game {

// The variants of decor that a player has bought.
struct PaidDecorActionUtils {
    static bool hasPlayerPaidDecor(const Player& player, int taskId, int serverId) {
        return std::any_of(player.newPaidDecor.begin(), player.newPaidDecor.end(),
                           [&](const TaskPaidDecorItem& item) {
                               return item.taskId == taskId && item.serverId == serverId;
                           });
    }
    static void savePaidDecor(Player& player, int taskId, int serverId) {
        player.newPaidDecor.push_back({taskId, serverId});
    }
};

} // namespace game
