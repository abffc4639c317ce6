#pragma once

#include "game/scenes/game_scene.h"

namespace game {

class LoadingBar;

// The screen with a bar behind which long loading happens.
class LoadingScene final : public GameScene {
public:
    static void describe(ComponentClass& c);

    static LoadingTaskPtr getLoadingTask(Callback<LoadingScene> opened);
    // Opens the loading screen and runs the task there. If it can't be opened, the task runs without.
    static void executeLoadingTaskInteractive(LoadingTaskPtr task, CallbackVoid callback = {});

    // Runs the task with its progress in the bar.
    void runLoadingTask(const LoadingTaskPtr& task, CallbackVoid callback);

private:
    Ref<LoadingBar> loadingBar_;
};

} // namespace game
