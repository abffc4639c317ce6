/*
 * Tells the hub when to show the orders button, when to mark it, and what it opens, asking
 * OrdersManager afresh each time.
 */
#include "game/farm/orders/orders_button.h"

#include "framework/time/time_utils.h"
#include "game/farm/orders/orders_manager.h"
#include "game/farm/orders/orders_route.h"
#include "game/scenes/game_scene.h"

#include <algorithm>

namespace game {

std::int64_t OrdersButton::availableUntil() const {
    return OrdersManager::Instance().isOrdersUnlocked() ? Always : Never;
}

// The car is back, or could leave.
bool OrdersButton::hasNews() const {
    // While a reward is pending only its arrival counts: orders ready for shipping are no news
    // until it has been collected.
    const OrdersManager& orders = OrdersManager::Instance();
    return orders.getCarReward()
               ? orders.getDeliveryEndTime() <= TimeUtilsMS::Now()
               : std::ranges::count(orders.getOrdersList(), OrderState::ReadyForShipping,
                                    &OneOrder::state) > 0;
}

void OrdersButton::open(GameScene& hub) { hub.route<OrdersRoute>().showOrdersRoute(); }

} // namespace game
