#pragma once

#include "game/player/pending_action.h"
#include "match3/board/core/score_data.h"

namespace game {

// A level was won. Only its first result counts, and brings its coins.
struct LevelPassedAction : PendingAction {
    static constexpr int MaxLevels = 100'000; // far more than there will be

    ScoreData scoreData;

    LevelPassedAction() : PendingAction({.type = 1, .shouldBeRepeated = true}) {}
    bool isValid() const override;

private:
    void describe(JsonFields& data) override { data.merge(scoreData); }
    void change(Player& player) const override;
};

} // namespace game
