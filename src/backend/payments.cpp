#include "backend/payments.h"

#include "engine/values/guid.h"
#include "engine/values/log.h"
#include "game/player/shortened.h"
#include "game/shops/pending_action_utils.h"
#include "game/shops/product_id.h"
#include "game/shops/purchases_from_backend.h"

#include <algorithm>

namespace backend {

bool confirmPurchase(Account& account, const PurchasesFromBackend& prices,
                     std::string_view productId, std::int64_t now) {
    const Purchase* purchase = prices.getPaymentPurchaseById(productId);
    if (!purchase) {
        return false;
    }
    PendingPayment payment;
    payment.productId = productId;
    payment.paymentId = Guid::make().toString();
    account.player.pendingPayments.push_back(payment);
    account.player.paymentHistory.push_back(purchase->price);
    account.player.lastPaymentDate = now;
    return true;
}

void takeNewPayments(Player& player, const Player& known) {
    if (known.lastPaymentDate <= player.lastUpdateTime) {
        return;
    }
    for (const PendingPayment& payment : known.pendingPayments) {
        if (std::ranges::count(player.pendingPayments, payment.paymentId,
                               &PendingPayment::paymentId) == 0) {
            player.pendingPayments.push_back(payment);
        }
    }
    player.lastPaymentDate = known.lastPaymentDate;
    if (known.paymentHistory.size() > player.paymentHistory.size()) {
        player.paymentHistory = known.paymentHistory;
    }
}

std::optional<JSONObject> acceptPayment(Database& database, Account& account,
                                        const PurchasesFromBackend& prices, const JSONObject& data,
                                        std::int64_t now) {
    Player& player = account.player;
    std::string id = data.getText("paymentId");
    auto payment = std::ranges::find(player.pendingPayments, id, &PendingPayment::paymentId);
    if (payment == player.pendingPayments.end()) {
        bool isAccepted = !database
                               .run("SELECT 1 FROM payments WHERE payment = ? AND player = ?",
                                    {id, player.playerId})
                               .empty();
        return isAccepted ? std::optional(JSONObject()) : std::nullopt;
    }
    if (payment->productId == ProductId::InApp_PiggyBank) {
        ++player.piggyPass;
    } else if (const Purchase* purchase = prices.getPaymentPurchaseById(payment->productId)) {
        TransactionsPendingActionsUtils::addGift(player, purchase->gift, now);
    } else { // a mistake in the list of prices, say: what was paid for waits until it is mended
        engine::logError("No price list names \"" + payment->productId + "\", which " +
                         shortened(player.playerId) + " has paid for");
        return std::nullopt;
    }
    database.run("INSERT INTO payments (payment, player, product, accepted) VALUES (?, ?, ?, ?)",
                 {id, player.playerId, payment->productId, now});
    player.pendingPayments.erase(payment);
    return JSONObject();
}

} // namespace backend
