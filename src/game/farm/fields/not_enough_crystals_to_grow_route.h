#pragma once

#include "game/scenes/scene_route.h"

namespace game {

// Planting costs more crystals than there are. Answers whether the player has bought some.
class NotEnoughCrystalsToGrowRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void showRoute(CallbackSuccess callback) {
        start([this] { return buy(); }, std::move(callback));
    }

private:
    Task<bool> buy();
};

} // namespace game
