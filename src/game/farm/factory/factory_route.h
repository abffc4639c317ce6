#pragma once

#include "game/scenes/scene_route.h"

namespace game {

// Opens a factory, if the farm's level allows it, and calls back when the player has left it.
class FactoryRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void showFactoryPopUp(int factoryId, CallbackVoid callback);

private:
    Task<bool> show(int factoryId);
};

} // namespace game
