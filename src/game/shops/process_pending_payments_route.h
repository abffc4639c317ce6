#pragma once

#include "game/player/pending_payment.h"
#include "game/scenes/scene_route.h"

#include <string>
#include <vector>

namespace game {

// Hands out what the player has paid for and the server has confirmed. The goods are in the records
// that the server sends; this accepts them there, and shows them.
class ProcessPendingPaymentsRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;

    void startProcessPendingPaymentsRoute(CallbackSuccess callback);
    // What the player still waits for.
    static std::vector<PendingPayment> undelivered();
    // As a step of the hub's flow.
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);

private:
    Task<bool> deliver();
    Task<bool> accept(PendingPayment payment);
    Task<> showResultWindow(std::string productId);
};

} // namespace game
