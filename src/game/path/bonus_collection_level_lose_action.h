#pragma once

#include "game/path/player_bonus_collection.h"
#include "game/player/amounts.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"

namespace game {

// A level of the path was lost or given up. The last life sends the player back to the start.
struct BonusCollectionLevelLose : PendingAction {
    int eventId = 0;

    BonusCollectionLevelLose() : PendingAction({.type = 43, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override { data("eventId", eventId); }
    void change(Player& player) const override {
        PlayerBonusCollection& path = player.bonusCollection;
        path.lives = decreased(path.lives, 1);
        if (path.lives == 0) {
            path.levels = path.gifts = 0;
        }
        path.lastLose = actionTime;
    }
};

} // namespace game
