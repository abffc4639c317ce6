/*
 * Moves a product from the front of a factory's queue to its active place and notes when the work
 * began.
 */
#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"

namespace game {

// A factory began to make what waited longest.
struct BuilderFactoryMakeActive : PendingAction {
    int factoryId = 0;
    int productId = 0;

    BuilderFactoryMakeActive() : PendingAction({.type = 23, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("factory", factoryId);
        data("product", productId);
    }
    void change(Player& player) const override {
        PlayerFactory* factory = player.builder.getFactory(factoryId);
        // The empty queue is ruled out first because front() is undefined on it. With 4 and 7
        // waiting, an action for 7 changes nothing until 4 has left.
        if (factory && !factory->boxContent.empty() && factory->boxContent.front() == productId) {
            factory->boxContent.erase(factory->boxContent.begin());
            factory->activeProductId = productId;
            // The action's own time is used and not the moment of this call, so applying it later
            // gives the same start.
            factory->activeProductTime = actionTime;
        }
    }
};

} // namespace game
