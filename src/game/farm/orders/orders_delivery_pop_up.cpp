/*
 * Shows the pending car reward either with a countdown or, once the delivery time has passed,
 * ready to be collected. refresh() rebuilds the whole view from OrdersManager, and runs at the
 * start, when orders change and when the countdown ends. Collecting happens once: the rewards fly
 * off, the manager takes them off the car, and the question is answered when the flight calls
 * back.
 */
#include "game/farm/orders/orders_delivery_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/log.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "framework/time/time_utils.h"
#include "game/farm/growth/experience_fly_animation.h"
#include "game/farm/orders/orders_car_building.h"
#include "game/farm/orders/orders_manager.h"
#include "game/farm/rules.h"
#include "game/scenes/widgets/backward_timer.h"
#include "game/scenes/widgets/candy_button.h"

#include <utility>

namespace game {

namespace {

OrdersManager& manager() { return OrdersManager::Instance(); }

} // namespace

void OrdersDeliveryPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("deliveryStateLayout", &OrdersDeliveryPopUp::deliveryStateLayout_);
    c.required("collectButton", &OrdersDeliveryPopUp::collectButton_);
    c.required("backwardTimer", &OrdersDeliveryPopUp::backwardTimer_);
    c.required("load", &OrdersDeliveryPopUp::load_);
    c.required("rewards", &OrdersDeliveryPopUp::rewards_);
    c.required("productSprite", &OrdersDeliveryPopUp::productSprite_);
    c.required("crystalsLabel", &OrdersDeliveryPopUp::crystalsLabel_);
    c.required("experienceLabel", &OrdersDeliveryPopUp::experienceLabel_);
}

void OrdersDeliveryPopUp::onStart() {
    setTitle(Translation::_("Reward"));
    collectButton_->signalOnClick.AddListener(
        bind(this, &OrdersDeliveryPopUp::onCollectButtonClick));
    // When the countdown ends, refresh() compares the times again and moves the window on to its
    // delivered state.
    backwardTimer_->signalOnTimeUp.AddListener(bind(this, &OrdersDeliveryPopUp::refresh));
    refresh();
}

void OrdersDeliveryPopUp::onEnable() {
    manager().signalOnOrdersUpdated.AddListener(bind(this, &OrdersDeliveryPopUp::refresh));
}

void OrdersDeliveryPopUp::onDisable() {
    // An equal binding is built again to remove the one added in onEnable(), so both must name the
    // same object and method.
    manager().signalOnOrdersUpdated.RemoveListener(bind(this, &OrdersDeliveryPopUp::refresh));
}

void OrdersDeliveryPopUp::refresh() {
    // After the tap the reward is on its way out; an update arriving during the flight must
    // neither redraw the window nor report a missing reward.
    if (isCollected_) {
        return;
    }
    std::optional<PlayerOrderReward> reward = manager().getCarReward();
    if (!reward) {
        logWarning("The reward is missing!");
        return;
    }
    std::int64_t end = manager().getDeliveryEndTime();
    // Both times are in milliseconds, and the moment itself counts as delivered: with an end of
    // 5000, 4999 still shows the countdown and 5000 shows the reward.
    bool isDelivered = end <= TimeUtilsMS::Now();
    deliveryStateLayout_.setState(isDelivered ? OrderDeliveryStates::Delivered
                                              : OrderDeliveryStates::InProgress);
    load_.setState(OrdersCarHero3D::loadOf(reward));
    if (!isDelivered) {
        backwardTimer_->startTimer(end);
    }
    crystalsLabel_->setText("+" + NumbersFormat::formatLongNumber(reward->crystals));
    experienceLabel_->setText("+" + NumbersFormat::formatLongNumber(reward->experience));
    productSprite_->setSprite(BarnProduct::getIcon(reward->productId));
    // Product 0 means there is none, so the whole cell around the sprite is hidden, not just the
    // picture.
    productSprite_->object().parent()->setActive(reward->productId != 0);
    // Comes last, so that the grid is laid out after the texts are set and the product's cell is
    // shown or hidden.
    rewards_->reposition();
}

void OrdersDeliveryPopUp::onCollectButtonClick() {
    // A tap while the window is closing is ignored, and so is a second one: the exchange sets the
    // flag and tells whether it was set before.
    if (hideStarted() || std::exchange(isCollected_, true)) {
        return;
    }
    std::optional<PlayerOrderReward> reward = manager().getCarReward();
    // Nothing left to take, so the answer is false and no flight starts.
    if (!reward) {
        answer(false);
        return;
    }
    ExperienceFlyAnimation::fly(collectButton_->object(), reward->experience, reward->crystals,
                                BarnProduct::getIcon(reward->productId),
                                [self = Ref<OrdersDeliveryPopUp>(this)] {
                                    // The window may be gone before the flight ends, hence the
                                    // test.
                                    if (self) {
                                        self->answer(true);
                                    }
                                });
    // The reward was read and its flight started above, before the manager gives it up. The car is
    // refreshed only afterwards, so that it shows what the player has left.
    manager().collectCarReward();
    if (OrdersCarBuilding* car = OrdersCarBuilding::lastCar()) {
        car->refreshInCar();
    }
}

} // namespace game
