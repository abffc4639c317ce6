/*
 * Puts an order with its products, rewards and customer at one place among the player's orders.
 * The same fields are described for JSON and copied into the order.
 */
#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"

#include <vector>

namespace game {

// A customer pinned an order to the board.
struct BuilderOrderCreate : PendingAction {
    int orderId = 0; // its place
    int heroId = 0;
    std::vector<ProductQuantity> products;
    int experience = 0;
    int crystals = 0;

    BuilderOrderCreate() : PendingAction({.type = 30, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("order", orderId);
        data("hero", heroId);
        data("products", products);
        data("experience", experience);
        data("crystals", crystals);
    }
    void change(Player& player) const override {
        // Whatever order had this place is replaced. canceledTime isn't given here, so the new
        // order starts with its default.
        player.builder.setOrder(orderId, PlayerOrder{.products = products,
                                                     .experience = experience,
                                                     .crystals = crystals,
                                                     .heroId = heroId});
    }
};

} // namespace game
