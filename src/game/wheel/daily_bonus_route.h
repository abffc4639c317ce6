#pragma once

#include "game/scenes/scene_route.h"

namespace game {

// Opens the wheel, again and again while there are spins to be had.
class DailyBonusRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    // As a step of the hub's launch routes: by itself once a day.
    static void miniRouteAutoOpenPopUp(GameScene& scene, MiniRouteParams& args,
                                       CallbackVoid callback);
    static void startRoute(GameScene& hub, CallbackVoid callback);

private:
    Task<bool> spin();
};

} // namespace game
