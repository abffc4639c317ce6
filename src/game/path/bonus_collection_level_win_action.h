#pragma once

#include "game/path/player_bonus_collection.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"
#include "match3/board/core/score_data.h"

namespace game {

// A level of the path was won: `scoreData` counts it from 1. It brings as many coins as points.
struct BonusCollectionLevelWin : PendingAction {
    ScoreData scoreData;
    int eventId = 0;

    BonusCollectionLevelWin() : PendingAction({.type = 42, .shouldBeRepeated = true}) {}
    bool isValid() const override { return PendingAction::isValid() && scoreData.hasRightSign(); }

private:
    void describe(JsonFields& data) override {
        data.merge(scoreData);
        data("eventId", eventId);
    }
    void change(Player& player) const override {
        int& passed = player.bonusCollection.levels;
        if (scoreData.level > passed && scoreData.level <= PlayerBonusCollection::LEVELS) {
            passed = scoreData.level;
            CoinsPendingActionUtils::addCoins(player, scoreData.score);
        }
    }
};

} // namespace game
