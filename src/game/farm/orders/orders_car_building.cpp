#include "game/farm/orders/orders_car_building.h"

#include "engine/drawing/renderer.h"
#include "engine/values/process_value.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/orders/orders_car_hero_3d.h"
#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

namespace {

ProcessValue<Ref<OrdersCarBuilding>> last;

} // namespace

OrdersCarBuilding* OrdersCarBuilding::lastCar() { return last->get(); }

void OrdersCarBuilding::onEnable() { *last = this; }

void OrdersCarBuilding::onDisable() {
    if (*last == this) {
        *last = nullptr;
    }
}

void OrdersCarBuilding::onInit() {
    object().find<SpriteRenderer>()->sprite = nullptr; // the car itself is seen instead
    car_ = OrdersCarHero3D::create(worldRenderer());
    refreshInCar();
}

void OrdersCarBuilding::refreshInCar() {
    if (car_) {
        car_->showRewardOnTheCar(worldRenderer().worldState().isCurrentPlayerMode()
                                     ? Api::Instance().currentPlayer().builder.orderReward
                                     : std::nullopt);
    }
}

void OrdersCarBuilding::showDeliveryAnimation(const PlayerOrderReward& reward,
                                              CallbackVoid callback) {
    if (!car_) {
        callback();
        return;
    }
    car_->showDeliveryAnimation(reward, std::move(callback));
    worldRenderer().input->setCameraPosition(parent->screenPosition().xy(), true);
}

} // namespace game
