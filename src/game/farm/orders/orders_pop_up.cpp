#include "game/farm/orders/orders_pop_up.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/process_value.h"
#include "framework/device/sound_manager.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "framework/time/each_second.h"
#include "framework/tweens/tween_manager.h"
#include "game/farm/barn/barn_routes.h"
#include "game/farm/orders/orders_manager.h"
#include "game/farm/orders/orders_one_pointer.h"
#include "game/farm/orders/orders_one_product.h"
#include "game/scenes/widgets/backward_timer.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/shops/spend_crystals.h"

#include <algorithm>
#include <utility>

namespace game {

namespace {

// The order that was chosen last, also when the board opens again.
ProcessValue<int> lastActivePointerId{[] { return -1; }};

OrdersManager& manager() { return OrdersManager::Instance(); }

} // namespace

void OrdersPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("pointers", &OrdersPopUp::pointers_);
    c.required("activeOrderStateLayout", &OrdersPopUp::activeOrderStateLayout_);
    c.required("activeHeroPhoto", &OrdersPopUp::activeHeroPhoto_);
    c.required("activeHeroNameLabel", &OrdersPopUp::activeHeroNameLabel_);
    c.required("activeHeroTextLabel", &OrdersPopUp::activeHeroTextLabel_);
    c.required("productsList", &OrdersPopUp::productsList_);
    c.required("productsGrid", &OrdersPopUp::productsGrid_);
    c.required("crystalsLabel", &OrdersPopUp::crystalsLabel_);
    c.required("experienceLabel", &OrdersPopUp::experienceLabel_);
    c.required("sendOrderButton", &OrdersPopUp::sendOrderButton_);
    c.required("deleteOrderButton", &OrdersPopUp::deleteOrderButton_);
    c.required("canceledOrderTimer", &OrdersPopUp::canceledOrderTimer_);
    c.required("speedUpButton", &OrdersPopUp::speedUpButton_);
    c.required("tween", &OrdersPopUp::tween_);
    c.optional("soundNewOrderPin", &OrdersPopUp::soundNewOrderPin_);
}

void OrdersPopUp::onStart() {
    setTitle(Translation::_("Orders"));
    for (std::size_t id = 0; id < pointers_.size(); ++id) {
        pointers_[id]->button().signalOnClick.AddListener(
            [this, id] { setActivePointer(static_cast<int>(id)); });
    }
    sendOrderButton_->signalOnClick.AddListener(bind(this, &OrdersPopUp::onSendButtonClick));
    deleteOrderButton_->signalOnClick.AddListener(bind(this, &OrdersPopUp::onDeleteButtonClick));
    speedUpButton_->signalOnClick.AddListener(bind(this, &OrdersPopUp::onSpeedUpButtonClick));

    manager().closeExpiredOrders();
    setActivePointer(findOrderToBeginWith());
}

void OrdersPopUp::onEnable() {
    manager().signalOnOrdersUpdated.AddListener(bind(this, &OrdersPopUp::refreshOrders));
    EachSecond::Instance().signalEachSecond.AddListener(bind(this, &OrdersPopUp::eachSecond));
}

void OrdersPopUp::onDisable() {
    manager().signalOnOrdersUpdated.RemoveListener(bind(this, &OrdersPopUp::refreshOrders));
    EachSecond::Instance().signalEachSecond.RemoveListener(bind(this, &OrdersPopUp::eachSecond));
}

// The price of a speed-up falls, until the place is free again.
void OrdersPopUp::eachSecond() {
    if (manager().closeExpiredOrders()) {
        createNewOrders();
    } else {
        refreshOrders();
    }
}

// One that can be sent, or else the one that he looked at last.
int OrdersPopUp::findOrderToBeginWith() const {
    if (manager().tutorialNoNewOrders) {
        return -1;
    }
    std::vector<OneOrder> orders = manager().getOrdersList();
    auto last = std::ranges::find(orders, *lastActivePointerId, &OneOrder::orderId);
    auto ready = std::ranges::find(orders, OrderState::ReadyForShipping, &OneOrder::state);
    if (last != orders.end() &&
        (last->state == OrderState::ReadyForShipping || ready == orders.end())) {
        return last->orderId;
    }
    return ready != orders.end() ? ready->orderId : -1;
}

std::vector<OneOrder> OrdersPopUp::shownOrders() const {
    std::vector<OneOrder> orders = manager().getOrdersList();
    orders.insert(orders.end(), newOrders_.begin(), newOrders_.end());
    return orders;
}

void OrdersPopUp::refreshOrders() {
    std::vector<OneOrder> orders = shownOrders();
    const OneOrder* active = nullptr;
    for (std::size_t i = 0; i < pointers_.size(); ++i) {
        int id = static_cast<int>(i);
        auto order = std::ranges::find(orders, id, &OneOrder::orderId);
        pointers_[i]->object().setActive(order != orders.end());
        if (order != orders.end()) {
            pointers_[i]->refreshPointer(*order, id == activePointerId_);
            active = id == activePointerId_ ? &*order : active;
        }
    }
    refreshActiveOrder(active);
}

void OrdersPopUp::refreshActiveOrder(const OneOrder* order) {
    bool isCanceled = order && order->state == OrderState::CanceledOrder;
    activeOrderStateLayout_.setState(!order       ? OrderActiveStates::NoOrderSelected
                                     : isCanceled ? OrderActiveStates::CanceledOrder
                                                  : OrderActiveStates::NormalOrder);
    if (!order) {
        return;
    }
    OrderHeroInfo hero = OrdersManager::getHeroInfo(order->heroId);
    activeHeroPhoto_->setSprite(findSprite(hero.picture));
    activeHeroNameLabel_->setText(hero.name);
    activeHeroTextLabel_->setText(hero.dialog);
    if (isCanceled) {
        canceledOrderTimer_->startTimer(order->canceledOrderEndTime);
        speedUpPrice_ = order->speedUpPrice;
        speedUpButton_->setCoinsQuantity(speedUpPrice_);
        return;
    }
    for (std::size_t i = 0; i < productsList_.size(); ++i) {
        bool isNeeded = i < order->products.size();
        productsList_[i]->object().setActive(isNeeded);
        if (isNeeded) {
            productsList_[i]->createRow(order->products[i]);
        }
    }
    bool isCrowded = order->products.size() > 3;
    float scale = isCrowded ? 0.5f : 1;
    productsGrid_->cellsInLine = isCrowded ? 2 : 1;
    productsGrid_->object().setLocalScale({scale, scale, 1});
    productsGrid_->reposition();
    crystalsLabel_->setText(NumbersFormat::formatLongNumber(order->crystals));
    experienceLabel_->setText(NumbersFormat::formatLongNumber(order->experience));
}

void OrdersPopUp::setActivePointer(int orderId) {
    activePointerId_ = orderId;
    if (orderId >= 0) {
        *lastActivePointerId = orderId;
    }
    refreshOrders();
}

Task<> OrdersPopUp::createNewOrders() {
    constexpr float betweenTwo = 0.2f;
    constexpr float appearTime = 0.5f;
    constexpr float beforeTheyAreStored = 0.1f;
    if (std::exchange(areOrdersComing_, true)) {
        areMoreWanted_ = true;
        co_return;
    }
    do {
        areMoreWanted_ = false;
        std::vector<OneOrder> orders;
        if (!manager().tutorialNoNewOrders) {
            orders = manager().generateNewOrders();
        }
        for (const OneOrder& order : orders) {
            newOrders_.push_back(order);
            refreshOrders();
            pointers_.at(static_cast<std::size_t>(order.orderId))
                ->animateAppear(*tween_, appearTime);
            SoundManager::playEffect(soundNewOrderPin_);
            co_await seconds(betweenTwo);
        }
        if (!orders.empty()) {
            co_await seconds(appearTime + beforeTheyAreStored - betweenTwo);
            storeNewOrders();
        }
    } while (areMoreWanted_);
    areOrdersComing_ = false;
}

void OrdersPopUp::storeNewOrders() { manager().saveGeneratedOrders(std::exchange(newOrders_, {})); }

void OrdersPopUp::onSendButtonClick() {
    if (hideStarted()) {
        return;
    }
    storeNewOrders(); // it may be one of them
    std::optional<OneOrder> order = manager().getOrderStateById(activePointerId_);
    if (!order) {
        return;
    }
    std::vector<ProductQuantity> missing = manager().getMissingIngredients(*order);
    if (missing.empty()) {
        sendOrder(order->orderId);
        return;
    }
    parentScene()->route<BuyMissingBarnProductsRoute>().buyMissingProducts(
        missing, {RefererCategory::BuilderOrders, "BuilderOrders_SendOrder"},
        [self = Ref<OrdersPopUp>(this), id = order->orderId](bool isBought) {
            if (self && isBought) {
                self->sendOrder(id);
            }
        });
}

void OrdersPopUp::sendOrder(int orderId) {
    if (hideStarted()) {
        return;
    }
    if (std::optional<PlayerOrderReward> reward = manager().sendOrder(orderId)) {
        answer(reward);
    }
}

void OrdersPopUp::onDeleteButtonClick() {
    if (!hideStarted()) {
        storeNewOrders();
        manager().cancelOrder(activePointerId_);
    }
}

void OrdersPopUp::onSpeedUpButtonClick() {
    spendCrystals(*this, speedUpPrice_, {RefererCategory::BuilderOrders, "BuilderOrders_SpeedUp"},
                  [this, id = activePointerId_, crystals = speedUpPrice_] {
                      bool isFree = manager().speedUpCanceledOrder(id, crystals);
                      if (isFree) {
                          createNewOrders();
                      }
                      return isFree;
                  });
}

} // namespace game
