#pragma once

#include "game/player/pending_action.h"
#include "game/shops/pending_action_utils.h"

#include <vector>

namespace game {

// Boosters were used in a level, or for its start.
struct UseBoosterAction : PendingAction {
    std::vector<int> booster_server_ids; // one for each that was used

    UseBoosterAction() : PendingAction({.type = 5}) {}
    void useBooster(int serverId) { booster_server_ids.push_back(serverId); }

private:
    void describe(JsonFields& data) override { data("booster", booster_server_ids); }
    void change(Player& player) const override {
        for (int id : booster_server_ids) {
            BoostersPendingActionUtils::subtractBoosterByServerId(player, id, 1);
        }
    }
};

} // namespace game
