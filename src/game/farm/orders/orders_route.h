#pragma once

#include "game/scenes/scene_route.h"

namespace game {

// What the car has brought, if anything, and then the board of orders. If the player sends one, the car
// drives off.
class OrdersRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void showOrdersRoute(CallbackVoid callback = {});

private:
    Task<bool> show();
};

} // namespace game
