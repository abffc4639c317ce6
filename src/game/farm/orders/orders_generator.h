#pragma once

#include "game/farm/orders/one_order.h"
#include "game/farm/player_builder.h"

#include <vector>

namespace game {

// Thinks up orders that suit the farm's level and what it can make by then.
struct OrdersGenerator {
    // For the free places of the board, as many as the level allows.
    static std::vector<OneOrder> generateNewOrders(const PlayerBuilder& farm);
    // The one with which the player learns it; nothing when its place is taken.
    static std::vector<OneOrder> generateTutorialOrders(const PlayerBuilder& farm);
    // What the car brings back, sometimes with a tool for the barn.
    static PlayerOrderReward createRewardForOrder(const OneOrder& order);
};

} // namespace game
