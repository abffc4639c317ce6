#include "game/shops/store_purchase.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "framework/signals/awaitable_callback.h"
#include "framework/time/each_second.h"
#include "game/analytics/analytics_manager.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/player/player.h"
#include "game/sales/sale_manager.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/loading_overlay.h"
#include "game/scenes/messages/message_pop_up.h"
#include "game/scenes/mini_route_runner.h"
#include "game/shops/process_pending_payments_route.h"

#include <algorithm>
#include <string>
#include <utility>

namespace game {

namespace {

AwaitableCallback<> tell(GameScene& scene, std::string notice) {
    AwaitableCallback<> read;
    MessagePopUp::createPopUp(scene, std::move(notice), {.onClose = read, .onButtonClick = read});
    return read;
}

// The server has heard of the payment, and the goods are on their way.
bool isPending(const std::string& productId) {
    return std::ranges::count(ProcessPendingPaymentsRoute::undelivered(), productId,
                              &PendingPayment::productId) > 0;
}

std::size_t countPayments() { return Api::Instance().currentPlayer().paymentHistory.size(); }

// The server hears of the payment later than this device, or couldn't hand over the goods. If the player
// changes the scene just then, the hub delivers them.
Task<> deliverLater(std::string productId, std::size_t earlierPayments) {
    constexpr float shortestPause = 15;
    constexpr float longestPause = 600; // some pay in a shop, days later
    float pause = shortestPause;
    while (isPending(productId) || countPayments() == earlierPayments) {
        co_await seconds(pause);
        Task<bool> updated =
            ApiPendingActions::Instance().updatePlayerFromBackend(Api::LONG_TIMEOUT);
        pause = co_await updated ? std::min(pause * 2, longestPause) : shortestPause;
        if (isPending(productId)) {
            AwaitableCallback<> delivered;
            MiniRouteRunner::startMiniRoute(*GameScene::activeScene(), {},
                                            {ProcessPendingPaymentsRoute::miniRoute}, delivered);
            co_await delivered;
        }
    }
}

} // namespace

Task<bool> purchaseInStore(GameScene& scene, InAppProduct product, PurchaseReferer referer) {
    std::shared_ptr<Store> store = platform().store;
    if (!store->isAvailable()) {
        AwaitableCallback<> read = tell(scene, "NoStorePopUp");
        co_await read;
        co_return false;
    }
    AnalyticsManager::Instance().logRealMoneyPaymentInitiated(product, referer);
    std::size_t earlierPayments = countPayments();
    LoadingOverlay::Cover waiting(&scene);
    Task<OptionalText> paying = store->purchase(product.id);
    OptionalText transaction = co_await paying;
    if (transaction) {
        // Before the server's record knows of it: what a first purchase is, shows in the earlier ones.
        AnalyticsManager::Instance().logRealMoneyPayment(product, referer, transaction);
        Task<bool> updated =
            ApiPendingActions::Instance().updatePlayerFromBackend(Api::LONG_TIMEOUT);
        co_await updated;
    }
    waiting.end();
    if (!transaction) {
        if (product.isPending()) {
            EachSecond::startCoroutine(deliverLater(product.id, earlierPayments));
        } else {
            AnalyticsManager::Instance().logRealMoneyPaymentCancel(product, referer);
        }
        co_return false;
    }
    bool isKnown = isPending(product.id);
    AwaitableCallback<bool> delivered;
    scene.route<ProcessPendingPaymentsRoute>().startProcessPendingPaymentsRoute(delivered);
    co_await delivered;
    if (!isKnown || isPending(product.id)) { // or he would pay once more
        EachSecond::startCoroutine(deliverLater(product.id, earlierPayments));
        AwaitableCallback<> read = tell(scene, "LatePurchasePopUp");
        co_await read;
    }
    SaleManager::Instance().endSaleIfItIsActive(product.id);
    co_return true;
}

} // namespace game
