#pragma once

#include "game/farm/barn/product_quantity.h"

#include <cstdint>
#include <vector>

namespace game {

enum class OrderState {
    CanceledOrder, // its place waits for the next one
    ReadyForShipping,
    NotReady
};

// What a customer wants, as the player sees it now.
struct OneOrder {
    OrderState state = OrderState::NotReady;
    int orderId = 0; // its place on the board
    int heroId = 0;  // the customer
    std::vector<ProductQuantity> products;
    int experience = 0;
    int crystals = 0;

    // Of a cancelled one.
    std::int64_t canceledOrderEndTime = 0;
    int speedUpPrice = 0;
};

} // namespace game
