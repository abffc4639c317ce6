#pragma once

#include "game/scenes/game_scene.h"

namespace engine {
class Label;
}

namespace game {

// The hub. So far it only says whose farm this is.
class ChooseLevelScene final : public GameScene {
public:
    static void describe(ComponentClass& c);
    static LoadingTaskPtr getLoadingTask();

private:
    void onStartBeforeVisible() override;

    Ref<Label> playerName_;
};

} // namespace game
