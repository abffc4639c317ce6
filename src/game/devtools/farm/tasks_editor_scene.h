#pragma once

#include "game/farm/fwd.h"
#include "game/scenes/game_scene.h"

namespace game {

// A workshop for those who build the farm. It shows the player's, on which scenes can be played without
// a trace in his record, and the heroine walks to wherever one clicks.
class TasksEditorScene final : public GameScene {
public:
    static void describe(ComponentClass& c);

    Ref<WorldRenderer> world;
    bool isTestEditor = false; // shows the map and the tasks that are still in the making

    void initEditor();

private:
    void onEnable() override;
};

} // namespace game
