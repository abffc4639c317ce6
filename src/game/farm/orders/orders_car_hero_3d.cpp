/*
 * Drives the delivery car from its parking place to the finish point and back, showing a box on
 * the way out and the reward on the way home. deliver() is a coroutine that outlives the call
 * starting it, so trip_ tells it whether a newer trip has replaced it. However a trip ends, the
 * car is parked and the waiting callback is answered once.
 */
#include "game/farm/orders/orders_car_hero_3d.h"

#include "engine/animation/animator.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/scenes/template.h"
#include "framework/device/sound_manager.h"
#include "framework/signals/awaitable_callback.h"
#include "game/farm/map/entrance_gate_building.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/people/world_heros_controller.h"
#include "game/farm/rules.h"

#include <cmath>
#include <utility>

namespace game {

namespace {

constexpr float ParkedRotation = 90;

} // namespace

void OrdersCarHero3D::describe(ComponentClass& c) {
    c.required("inCarStateLayout", &OrdersCarHero3D::inCarStateLayout_);
    c.optional("soundDeliveryFinished", &OrdersCarHero3D::soundDeliveryFinished_);
}

OrdersCarHero3D* OrdersCarHero3D::create(WorldRenderer& map) {
    const Graph& graph = *map.world()->graph;
    const GraphVertex* start = graph.getVertexByTrackId("service-orders-start");
    const GraphVertex* finish = graph.getVertexByTrackId("service-order-finish");
    SerGroup* fence = map.getStateGroup("service-orders-fence");
    // The hero is asked for only when both road points and the fence are there; lacking any of
    // them, the map gets no car.
    Hero3D* hero = start && finish && fence
                       ? map.heroesController().getCustomControlledHero("OrdersCar")
                       : nullptr;
    if (!hero) {
        return nullptr;
    }
    // A hero that already carries this component keeps it, so calling create() again doesn't put a
    // second load on the car.
    auto* car = hero->object().findInChildren<OrdersCarHero3D>(Search::All);
    if (!car) {
        Object& puppet = hero->walkContorller().animator->object(); // what it carries turns with it
        car = &Template::named("OrdersCarLoad").create<OrdersCarHero3D>(&puppet);
    }
    car->hero_ = hero;
    car->fence_ = fence;
    car->startPoint_ = start->position;
    car->finishPoint_ = finish->position;
    hero->walkContorller().canTeleport = false; // somebody may wait for it
    car->park();
    return car;
}

// Null when the fence has no transform or no gate inside; the car then drives without one.
EntranceGateBuilding* OrdersCarHero3D::gate() const {
    return fence_->groupTransform
               ? fence_->groupTransform->findInChildren<EntranceGateBuilding>(Search::All)
               : nullptr;
}

OrdersCarHero3D::InCar OrdersCarHero3D::loadOf(const std::optional<PlayerOrderReward>& reward) {
    if (!reward) {
        return InCar::Nothing;
    }
    switch (reward->productId) {
    case BarnProductId::Brick:
        return InCar::CrystalsBrick;
    case BarnProductId::Can:
        return InCar::CrystalsBucket;
    case BarnProductId::Saw:
        return InCar::CrystalsSaw;
    // Covers a reward without a product as well as products that have no picture of their own.
    default:
        return InCar::Crystals;
    }
}

void OrdersCarHero3D::showRewardOnTheCar(const std::optional<PlayerOrderReward>& reward) {
    reward_ = reward;
    inCarStateLayout_.setState(loadOf(reward_));
}

void OrdersCarHero3D::showDeliveryAnimation(std::optional<PlayerOrderReward> reward,
                                            CallbackVoid callback) {
    // The number goes up before the running action is cancelled, so an earlier deliver() finds
    // itself outdated whenever it wakes, and leaves the car alone.
    int trip = ++trip_;
    hero_->cancelActiveAction();
    // Whoever waited for the previous trip is answered before the new callback takes its place, or
    // that answer would be lost.
    answer();
    callback_ = std::move(callback);
    reward_ = std::move(reward);
    deliver(trip);
}

Task<> OrdersCarHero3D::deliver(int trip) {
    constexpr float loading = 3.2f;
    isInParking_ = false;
    inCarStateLayout_.setState(InCar::Box);
    if (EntranceGateBuilding* entrance = gate()) {
        entrance->openEntranceGate();
    }
    hero_->playClip("open-door", 0);
    co_await seconds(loading);
    // Checked after every wait: by now another trip may own the car, its load and the callback.
    if (trip != trip_) {
        co_return;
    }
    hero_->resetActions();
    bool hasArrived = true;
    // Two legs, out and home. The wait on each tells whether the car got there.
    for (Vec3 aim : {finishPoint_, startPoint_}) {
        AwaitableCallback<bool> stopped;
        hero_->walkContorller().walkStrictToPoint(aim, 0, WalkTargetAction::Auto, stopped);
        hasArrived = co_await stopped;
        if (trip != trip_) {
            co_return;
        }
        // The box gives way to the reward at the end of the first leg. reward_ is read again here,
        // so one cleared on the way shows as an empty car.
        inCarStateLayout_.setState(loadOf(reward_));
        // A car that got stuck skips the rest of the road and the sound; park() then puts it back
        // at the start.
        if (!hasArrived) {
            break;
        }
    }
    if (hasArrived) {
        SoundManager::playEffect(soundDeliveryFinished_);
    }
    park();
    answer();
}

// What it carries lies lower in the picture that shows it from behind.
void OrdersCarHero3D::onUpdate() {
    if (!hero_) {
        return; // seen by itself
    }
    constexpr Vec3 seenFromBehind{-0.27f, 1.39f, -0.001f};
    constexpr Vec3 seenFromAhead{-0.27f, 1.63f, -0.001f};
    float angle = hero_->walkContorller().isoTr->Rotation();
    // True for headings less than 90 degrees from 45, the difference being wrapped to a half turn.
    // Heading 350 gives 305, wrapped to -55, so it counts as away; heading 200 gives 155 and
    // doesn't.
    bool drivesAway = std::abs(std::remainder(angle - 45, 360.0f)) < 90;
    object().setLocalPosition(drivesAway ? seenFromBehind : seenFromAhead);
}

// Also from where it got stuck.
void OrdersCarHero3D::park() {
    WalkController& wheels = hero_->walkContorller();
    hero_->resetActions();
    wheels.isoTr->setPosition(startPoint_);
    // A car that was parked already, as when it has just been made, is turned at once; one coming
    // home turns by rotateToAngle. The flag must therefore be set only after this choice.
    if (isInParking_) {
        wheels.rotateToAngleImmediately(ParkedRotation);
    } else {
        wheels.rotateToAngle(ParkedRotation);
    }
    isInParking_ = true;
    if (EntranceGateBuilding* entrance = gate()) {
        entrance->closeEntranceGate();
    }
}

void OrdersCarHero3D::answer() {
    // The callback is taken out before it is called, so it can't come twice, even if it leads back
    // here or the car is destroyed later.
    if (CallbackVoid callback = std::exchange(callback_, {})) {
        callback();
    }
}

} // namespace game
