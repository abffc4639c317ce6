#pragma once

#include "game/scenes/scene_route.h"

namespace game {

// Opens an animal house, if the farm's level allows it, and calls back when the player has left it.
class AnimalHouseRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void showAnimalHousePopUp(int animalHouseId, CallbackVoid callback = {});

private:
    Task<bool> show(int animalHouseId);
};

} // namespace game
