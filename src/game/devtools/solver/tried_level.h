#pragma once

#include "framework/signals/callbacks.h"
#include "game/level/main_level_info_extra.h"

namespace game {

// A level that is only tried: whatever happens on it, the player's record, lives and statistics know
// nothing of it, and nobody gives its lesson.
class TriedLevel final : public MainLevelInfoExtra {
public:
    using MainLevelInfoExtra::MainLevelInfoExtra;

    // Where all of them lead once they are won, lost or left. To the hub, unless told otherwise.
    static void leadTo(CallbackVoid next);

    bool isMainLevel() const override { return false; }
    std::optional<int> getLivesAfterLoss() const override { return std::nullopt; }
    void openNextSceneOnWin(LevelScene& scene, int score) const override;
    void openNextSceneOnQuit(LevelScene& scene) const override;
    void openNextSceneOnLose(LevelScene& scene) const override;
};

} // namespace game
