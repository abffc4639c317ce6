#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"

namespace game {

// Somebody has hatched in the nest. From here on he grows with the player's levels.
struct GrowUpEventStartAction : PendingAction {
    int growUpEventLevel = 0; // the last one passed

    GrowUpEventStartAction() : PendingAction({.type = 37}) {}

private:
    void describe(JsonFields& data) override { data("growUpEventLevel", growUpEventLevel); }
    void change(Player& player) const override {
        player.growUpEventLevel = growUpEventLevel;
        player.growUpEventStart = actionTime;
        player.growUpEventGiftLevel = 0;
    }
};

} // namespace game
