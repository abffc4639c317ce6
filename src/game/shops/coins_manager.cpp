#include "game/shops/coins_manager.h"

#include "game/analytics/analytics_manager.h"
#include "game/player/api_pending_actions.h"
#include "game/player/player.h"
#include "game/shops/buy_currency_routes.h"
#include "game/shops/use_coins_action.h"

namespace game {

CoinsManager::CoinsManager() : PlayerBalance(&Player::coins) {}

void CoinsManager::useCoinsOffline(PurchaseReferer referer, int quantity,
                                   CallbackSuccess callback) {
    EnsureEnoughCoinsRoute::ensureEnough(
        quantity, referer, [referer, quantity, callback = std::move(callback)](bool isEnough) {
            if (isEnough) {
                UseCoinsAction used;
                used.coins = quantity;
                ApiPendingActions::Instance().addAction(used);
                AnalyticsManager::Instance().logInnerCurrencyUsage(quantity, PaymentCurrency::Coins,
                                                                   referer);
            }
            callback(isEnough);
        });
}

} // namespace game
