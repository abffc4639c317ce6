/*
 * Stands for the delivery car on the map: it hides its own sprite, has OrdersCarHero3D make the
 * car, and passes the reward and the delivery on to it. The building enabled last can be reached
 * through lastCar(). The car may be missing, so each use of it is checked first.
 */
#include "game/farm/orders/orders_car_building.h"

#include "engine/drawing/renderer.h"
#include "engine/values/process_value.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/orders/orders_car_hero_3d.h"
#include "game/farm/orders/orders_route.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/game_scene.h"

namespace game {

namespace {

ProcessValue<Ref<OrdersCarBuilding>> last;

} // namespace

OrdersCarBuilding* OrdersCarBuilding::lastCar() { return last->get(); }

void OrdersCarBuilding::onEnable() { *last = this; }

void OrdersCarBuilding::onDisable() {
    // Another building may have taken the entry since, and that one must stay.
    if (*last == this) {
        *last = nullptr;
    }
}

void OrdersCarBuilding::onInit() {
    object().find<SpriteRenderer>()->sprite = nullptr; // the car itself is seen instead
    car_ = OrdersCarHero3D::create(worldRenderer());
    refreshInCar();
}

bool OrdersCarBuilding::onClick() {
    GameScene* scene = GameScene::activeScene();
    // While the car is driving, a tap opens nothing.
    if (scene && car_ && car_->isInParking() && FarmLevelManager::Instance().isBuilderUnlocked()) {
        scene->route<OrdersRoute>().showOrdersRoute();
    }
    return false;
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
    // Without a car the caller is answered at once, or it would wait for a trip that never starts.
    if (!car_) {
        callback();
        return;
    }
    car_->showDeliveryAnimation(reward, std::move(callback));
    worldRenderer().input->setCameraPosition(parent->screenPosition().xy(), true);
}

} // namespace game
