#pragma once

#include "framework/services/loading/loading_task.h"
#include "game/fwd.h"
#include "game/scenes/game_scene.h"
#include "match3/board/level/level_info.h"

#include <memory>

namespace game {

// The picture behind a level's board, which the level names. It is large, and goes with its scene.
class LevelGround {
public:
    // Null when the level names none; the scene then keeps that of its layout.
    LoadingTaskPtr getLoadTask(const ILevelInfoExtra& level);
    void showIn(const GameScene& scene) const;

private:
    std::string file_;
    std::shared_ptr<ResourceHolder> picture_;
};

} // namespace game
