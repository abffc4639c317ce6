/*
 * Delivers the payments that the player's record lists as pending, one after another: each is
 * accepted, remembered as delivered, its sale ended and its pop-up shown before the next begins.
 * deliveredPayments is shared by all runs, so an id accepted once is skipped later. A payment that
 * isn't accepted is passed over and can be tried in another run; the route still ends with true.
 */
#include "game/shops/process_pending_payments_route.h"

#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/signals/awaitable_callback.h"
#include "game/player/api.h"
#include "game/player/api_payments.h"
#include "game/player/api_pending_actions.h"
#include "game/player/player.h"
#include "game/sales/sale_manager.h"
#include "game/scenes/loading_overlay.h"
#include "game/shops/payments_manager.h"
#include "game/shops/purchase_pop_up.h"

#include <set>
#include <string>
#include <utility>

namespace game {

namespace {

// A record that was on its way can list them once more.
ProcessValue<std::set<std::string>> deliveredPayments;

} // namespace

void ProcessPendingPaymentsRoute::startProcessPendingPaymentsRoute(CallbackSuccess callback) {
    start([this] { return deliver(); }, std::move(callback));
}

void ProcessPendingPaymentsRoute::miniRoute(GameScene& scene, MiniRouteParams&,
                                            CallbackVoid callback) {
    scene.route<ProcessPendingPaymentsRoute>().startProcessPendingPaymentsRoute(
        [callback](bool) { callback(); });
}

std::vector<PendingPayment> ProcessPendingPaymentsRoute::undelivered() {
    // A copy, so the loop in deliver isn't disturbed if the record changes while it waits.
    std::vector<PendingPayment> payments = Api::Instance().currentPlayer().pendingPayments;
    std::erase_if(payments, [](const PendingPayment& payment) {
        return deliveredPayments->contains(payment.paymentId);
    });
    return payments;
}

Task<bool> ProcessPendingPaymentsRoute::deliver() {
    for (const PendingPayment& payment : undelivered()) {
        Task<bool> accepting = accept(payment);
        if (!co_await accepting) {
            continue;
        }
        // Noted before the pop-up is awaited, so a run that starts while it is open won't deliver
        // the payment twice.
        deliveredPayments->insert(payment.paymentId);
        SaleManager::Instance().endSaleIfItIsActive(payment.productId);
        Task<> showing = showResultWindow(payment.productId);
        co_await showing;
    }
    co_return true;
}

Task<bool> ProcessPendingPaymentsRoute::accept(PendingPayment payment) {
    // Covers the scene until this coroutine ends, so it is gone before the result pop-up opens.
    LoadingOverlay::Cover waiting(&scene());
    AwaitableCallback<bool> accepted;
    ApiPayments::acceptPaymentId(payment, accepted);
    bool isAccepted = co_await accepted;
    ApiPendingActions::Instance().forceSaveToStorage(); // the server may lose what was paid for
    co_return isAccepted;
}

Task<> ProcessPendingPaymentsRoute::showResultWindow(std::string productId) {
    const PaymentConfirmationInfo* info =
        PaymentsManager::Instance().getConfirmationInfo(productId);
    if (!info) {
        // The payment is already accepted here, so a missing confirmation costs just the pop-up.
        logError("No confirmation for purchase=" + productId);
    } else if (info->confirmationType == PaymentConfirmationInfo::ConfirmationType::Confirm) {
        AwaitableCallback<> closed;
        PurchasePopUp::createPopUp(scene(), {PurchasePopUp::Status::Success, *info}, closed);
        co_await closed;
    }
}

} // namespace game
