#include "game/farm/orders/orders_manager.h"

#include "framework/texts/translation.h"
#include "framework/time/time_utils.h"
#include "game/analytics/analytics_manager.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/orders/builder_order_cancel_action.h"
#include "game/farm/orders/builder_order_collect_reward_action.h"
#include "game/farm/orders/builder_order_create_action.h"
#include "game/farm/orders/builder_order_send_action.h"
#include "game/farm/orders/orders_generator.h"
#include "game/farm/rules_manager.h"
#include "game/farm/story/opening_tasks.h"
#include "game/farm/story/task_manager.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/shops/crystals_manager.h"

#include <array>
#include <utility>

namespace game {

namespace {

struct Customer {
    const char* picture;
    const char* name;
    const char* dialog;
};

// By number. What they say is a key, whose translations are newer.
constexpr std::array<Customer, OrdersManager::MAX_HEROES> customers{{
    {"icons/hero_tilda", "Tilda",
     "Oh, well, that you deliver again. Mom asked me to buy some products at the fair, "
     "but it's so far to ride a bike."},
    {"icons/hero_fred", "Fred",
     "My animals are very hungry. I almost forgot about my lunch today. Can you bring me "
     "something from the farm?"},
    {"icons/hero_grace", "Grace",
     "It's so amazing when products are delivered to me, rather than I am delivering "
     "them. Hope your delivery of the product is no worse than my shipping from the "
     "warehouse."},
    {"icons/hero_william", "William",
     "I hope you remember what I have ordered. I'm so scattered that again forgot "
     "something. However no, I remember everything ... Oh, no! I forgot to turn off "
     "the iron at home."},
    {"icons/hero_quill", "Mrs Quill",
     "Could you deliver me some crops from the farm? Unfortunately, I and your dad are very "
     "busy and can not get into the store to buy foods."},
    {"icons/hero_reporter", "Reporter",
     "I am writing a fantastic article about how you help your grandparents. It will "
     "be a sensation. Could you, please, send me the products you had grown up on "
     "your farm?"},
    {"icons/hero_policeman", "Policemen",
     "We have a very nice village and there are no extraordinary cases, but I will be "
     "tonight in the police department. It would be great to get the delivery of "
     "your fresh produce."},
    {"icons/hero_doctor", "Doctor",
     "Did you know that doctors have a quick metabolism? I'm kidding, I just love farm "
     "products."},
    {"icons/hero_teacher", "Teacher",
     "There are rumors about your farm even to a neighboring school. I am a teacher of "
     "literature in high school. I would really like to taste what you are growing at "
     "a farm."},
    {"icons/hero_scientist", "Scientist",
     "I am from the Institute of Molecular Physics. We have a meeting today, it will "
     "take some time. Can you please deliver us some products for approximately 50 "
     "scientists?"},
}};

const PlayerBuilder& farm() { return Api::Instance().currentPlayer().builder; }

void fillOrderBarnState(OneOrder& order) {
    order.state = BarnManager::Instance().hasEnoughIngredients(order.products)
                      ? OrderState::ReadyForShipping
                      : OrderState::NotReady;
}

BuilderOrderCancel removal(int orderId, int crystals) {
    BuilderOrderCancel removal;
    removal.orderId = orderId;
    removal.mode = BuilderOrderCancel::Remove;
    removal.crystals = crystals;
    return removal;
}

} // namespace

void OrdersManager::init() {
    auto changed = bind(std::ref(*this), &OrdersManager::onPlayerUpdated);
    Api::Instance().signalPlayerUpdated.RemoveListener(changed);
    Api::Instance().signalPlayerUpdated.AddListener(changed);
    signalOnOrdersUpdated.Invoke();
}

bool OrdersManager::isOrdersUnlocked() const {
    return TaskManager::Instance().isTaskDone(OpeningTask::Orders);
}

OrderHeroInfo OrdersManager::getHeroInfo(int heroId) {
    int known = heroId >= 0 && heroId < MAX_HEROES ? heroId : 0;
    const Customer& customer = customers[static_cast<std::size_t>(known)];
    return {Translation::_(customer.name), Translation::_(customer.dialog), customer.picture,
            known};
}

std::vector<OneOrder> OrdersManager::getOrdersList() const {
    std::vector<OneOrder> orders;
    for (int slot = 0; slot < MAX_ORDERS; ++slot) {
        if (std::optional<OneOrder> order = getOrderStateById(slot)) {
            orders.push_back(std::move(*order));
        }
    }
    return orders;
}

std::optional<OneOrder> OrdersManager::getOrderStateById(int orderId) const {
    const PlayerOrder* stored = farm().getOrder(orderId);
    if (!stored) {
        return std::nullopt;
    }
    OneOrder order{.orderId = orderId,
                   .heroId = stored->heroId,
                   .products = stored->products,
                   .experience = stored->experience,
                   .crystals = stored->crystals};
    if (stored->canceledTime <= 0) {
        fillOrderBarnState(order);
        return order;
    }
    order.state = OrderState::CanceledOrder;
    order.canceledOrderEndTime = stored->canceledTime + rules().config.cancelOrderWaitTime;
    if (std::int64_t remaining = order.canceledOrderEndTime - TimeUtilsMS::Now(); remaining > 0) {
        order.speedUpPrice = CrystalsManager::getCrystalsQuantityByTime(remaining).value_or(0);
    }
    return order;
}

std::vector<ProductQuantity> OrdersManager::getMissingIngredients(const OneOrder& order) const {
    return BarnManager::Instance().getMissingIngredients(order.products);
}

std::vector<OneOrder> OrdersManager::generateNewOrders() const {
    std::vector<OneOrder> orders = OrdersGenerator::generateNewOrders(farm());
    for (OneOrder& order : orders) {
        fillOrderBarnState(order);
    }
    return orders;
}

void OrdersManager::saveGeneratedOrders(const std::vector<OneOrder>& orders) {
    for (const OneOrder& order : orders) {
        BuilderOrderCreate create;
        create.orderId = order.orderId;
        create.heroId = order.heroId;
        create.products = order.products;
        create.experience = order.experience;
        create.crystals = order.crystals;
        ApiPendingActions::Instance().addMultipleActions(std::move(create));
    }
    ApiPendingActions::Instance().saveMultipleActions();
}

std::vector<OneOrder> OrdersManager::generateTutorialOrders() {
    std::vector<OneOrder> orders = OrdersGenerator::generateTutorialOrders(farm());
    for (OneOrder& order : orders) {
        fillOrderBarnState(order);
    }
    saveGeneratedOrders(orders);
    return orders;
}

void OrdersManager::cancelOrder(int orderId) {
    std::optional<OneOrder> order = getOrderStateById(orderId);
    if (!order || order->state == OrderState::CanceledOrder) {
        return;
    }
    BuilderOrderCancel cancel;
    cancel.orderId = orderId;
    cancel.mode = BuilderOrderCancel::BeginWaiting;
    ApiPendingActions::Instance().addAction(std::move(cancel));
    AnalyticsManager::Instance().logBuilderEvent(BuilderAnalyticsEvents::Orders_RemoveOrder, 0);
}

bool OrdersManager::speedUpCanceledOrder(int orderId, int crystalsPrice) {
    std::optional<OneOrder> order = getOrderStateById(orderId);
    if (!order || order->state != OrderState::CanceledOrder ||
        order->canceledOrderEndTime <= TimeUtilsMS::Now() ||
        CrystalsManager::Instance().crystalsQuantity() < crystalsPrice) {
        return false;
    }
    AnalyticsManager::Instance().logBuilderEvent(BuilderAnalyticsEvents::Orders_RemoveOrderSpeedUp,
                                                 crystalsPrice);
    ApiPendingActions::Instance().addAction(removal(orderId, crystalsPrice));
    return true;
}

bool OrdersManager::closeExpiredOrders() {
    std::int64_t now = TimeUtilsMS::Now();
    bool isOneFree = false;
    for (const OneOrder& order : getOrdersList()) {
        if (order.state == OrderState::CanceledOrder && order.canceledOrderEndTime <= now) {
            ApiPendingActions::Instance().addMultipleActions(removal(order.orderId, 0));
            isOneFree = true;
        }
    }
    ApiPendingActions::Instance().saveMultipleActions();
    return isOneFree;
}

std::optional<PlayerOrderReward> OrdersManager::sendOrder(int orderId) {
    std::optional<OneOrder> order = getOrderStateById(orderId);
    if (!order || order->state != OrderState::ReadyForShipping || farm().orderReward) {
        return std::nullopt;
    }
    PlayerOrderReward reward = OrdersGenerator::createRewardForOrder(*order);
    lastOrderDeliveryTime_ = TimeUtilsMS::Now();
    BuilderOrderSend send;
    send.orderId = orderId;
    send.rewardProduct = reward.productId;
    send.ingredients = order->products;
    send.experience = reward.experience;
    send.crystals = reward.crystals;
    ApiPendingActions::Instance().addAction(std::move(send));
    AnalyticsManager::Instance().logBuilderEvent(BuilderAnalyticsEvents::Orders_Deliver, 0);
    return reward;
}

std::int64_t OrdersManager::getDeliveryEndTime() const {
    return lastOrderDeliveryTime_ + ORDER_DELIVERY_DURATION;
}

void OrdersManager::markDeliveryAsArrived() {
    lastOrderDeliveryTime_ = 0;
    signalOnOrdersUpdated.Invoke();
}

std::optional<PlayerOrderReward> OrdersManager::getCarReward() const { return farm().orderReward; }

void OrdersManager::collectCarReward() {
    if (farm().orderReward) {
        ApiPendingActions::Instance().addAction(BuilderOrderCollectReward());
    }
}

} // namespace game
