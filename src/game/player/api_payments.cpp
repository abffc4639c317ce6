#include "game/player/api_payments.h"

#include "game/player/api.h"
#include "game/player/pending_payment.h"

namespace game {

void ApiPayments::acceptPaymentId(const PendingPayment& payment, CallbackSuccess callback) {
    JSONObject data;
    data.set("paymentId", payment.paymentId);
    Api::Instance().apiAuthRequest(
        Api::LONG_TIMEOUT, "/play/eco/accept_payment/", data,
        [callback = std::move(callback)](bool success, const JSONType&, Api::ApiRequestStatus) {
            callback(success);
        });
}

} // namespace game
