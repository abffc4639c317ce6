/*
 * Changes one place among the player's orders in a way chosen by mode. BeginWaiting stamps the
 * order with the action's time and leaves it there; Remove empties the place and takes the
 * crystals.
 */
#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// The player threw an order away, or its place is free again.
struct BuilderOrderCancel : PendingAction {
    static constexpr int BeginWaiting = 1;
    static constexpr int Remove = 2;

    int orderId = 0;
    int mode = 0;
    int crystals = 0; // paid for not waiting

    BuilderOrderCancel() : PendingAction({.type = 31, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("order", orderId);
        data("mode", mode);
        data("crystals", crystals);
    }
    void change(Player& player) const override {
        // With no order at that place neither mode does anything, so a second Remove takes no
        // crystals again.
        PlayerOrder* order = player.builder.getOrder(orderId);
        if (order && mode == BeginWaiting) {
            order->canceledTime = actionTime;
        } else if (order && mode == Remove) {
            player.builder.setOrder(orderId, std::nullopt);
            CrystalsPendingActionsUtils::subtractCrystals(player, crystals);
        }
    }
};

} // namespace game
