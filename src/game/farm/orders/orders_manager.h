#pragma once

#include "framework/signals/signals.h"
#include "framework/values/singleton.h"
#include "game/farm/orders/one_order.h"
#include "game/farm/player_builder.h"
#include "game/player/fwd.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace game {

struct OrderHeroInfo {
    std::string name;   // in the player's language, like the next one
    std::string dialog; // why he orders
    std::string picture;
    int heroId = 0;
};

// What customers order, and the car that brings it to them and comes back with the reward.
//
// New orders are thought up when the board asks for them, and stored once it has shown them. A sent one
// leaves the board at once, and its reward waits in the player's record until he takes it; until then
// no other can be sent. Only the car's time is forgotten when the game ends: it is back at once then.
class OrdersManager : public Singleton<OrdersManager> {
public:
    static constexpr std::int64_t ORDER_DELIVERY_DURATION = 20'000; // ms
    static constexpr int MAX_ORDERS = 10;
    static constexpr int MAX_HEROES = 10;

    void init(); // at each login
    SignalVoid signalOnOrdersUpdated;

    bool isOrdersUnlocked() const;
    static OrderHeroInfo getHeroInfo(int heroId); // the first customer for a number that nobody has

    std::vector<OneOrder> getOrdersList() const; // by their places
    std::optional<OneOrder> getOrderStateById(int orderId) const;
    std::vector<ProductQuantity> getMissingIngredients(const OneOrder& order) const;

    std::vector<OneOrder> generateNewOrders() const; // for free places; not stored
    void saveGeneratedOrders(const std::vector<OneOrder>& orders);
    std::vector<OneOrder> generateTutorialOrders(); // stored
    bool tutorialNoNewOrders = false;               // while a lesson shows its own

    // The place stays empty for a while, or until the player pays for the rest of it.
    void cancelOrder(int orderId);
    bool speedUpCanceledOrder(int orderId, int crystalsPrice); // whether he paid
    bool closeExpiredOrders();                                 // whether a place is free again

    // Nothing when the order isn't ready, or the last reward still waits.
    std::optional<PlayerOrderReward> sendOrder(int orderId);
    std::int64_t getDeliveryEndTime() const; // long ago when no car is on its way
    void markDeliveryAsArrived();
    std::optional<PlayerOrderReward> getCarReward() const;
    void collectCarReward();

private:
    void onPlayerUpdated(const Player&) { signalOnOrdersUpdated.Invoke(); }

    std::int64_t lastOrderDeliveryTime_ = 0;
};

} // namespace game
