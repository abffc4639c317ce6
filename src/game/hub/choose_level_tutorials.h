#pragma once

#include "game/scenes/mini_route.h"

namespace game {

class ChooseLevelScene;

// The tutorials of the hub: each points at one of its buttons when the player first has a use for it.
struct ChooseLevelTutorials {
    // As a step of the launch routes. Those after it wait for the next visit when the player presses
    // the button, since that leads somewhere else.
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
    // Whether it begins with a dialog.
    static bool isTimeForStory();
    // For a hub that begins so: its counter shows the first star only when that has arrived.
    static void holdFirstStar(const ChooseLevelScene& scene);
    // For a click on a level: whether it was opened here, with a starting booster to explain.
    static bool showLevelTutorial(ChooseLevelScene& scene, int levelId);
    static void forgetBoosters(); // which are then explained again
};

} // namespace game
