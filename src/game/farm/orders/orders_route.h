#pragma once

#include "framework/signals/callbacks.h"
#include "game/fwd.h"

namespace game {

// Opens the board of orders, which is still empty.
struct OrdersRoute {
    static void showOrdersRoute(CallbackVoid callback) { callback(); }
};

} // namespace game
