#pragma once

#include "framework/signals/callbacks.h"
#include "game/player/fwd.h"

namespace game {

struct ApiPayments {
    // Asks the server to credit a purchase that it has confirmed; the record that comes with the
    // answer holds the goods.
    static void acceptPaymentId(const PendingPayment& payment, CallbackSuccess callback);
};

} // namespace game
