#pragma once

#include "game/path/player_bonus_collection.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"

namespace game {

// The player sets out on a path of prizes. Whoever has been on it goes on where he was: a device that was
// long without a connection may not know.
struct BonusCollectionStart : PendingAction {
    int eventId = 0;

    BonusCollectionStart() : PendingAction({.type = 41, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override { data("eventId", eventId); }
    void change(Player& player) const override {
        if (eventId > player.bonusCollection.eventId) {
            player.bonusCollection = {};
            player.bonusCollection.eventId = eventId;
            player.bonusCollection.lives = PlayerBonusCollection::LIVES;
        }
    }
};

} // namespace game
