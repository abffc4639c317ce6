#pragma once

#include "framework/signals/callbacks.h"
#include "game/farm/map/building_base.h"
#include "game/farm/player_builder.h"

namespace game {

class OrdersCarHero3D;

// The place where the delivery car stands. It puts the car on the map, and sends it on its way.
class OrdersCarBuilding final : public BuildingBase {
public:
    static OrdersCarBuilding* lastCar(); // null while no farm shows one

    OrdersCarHero3D* car() const { return car_.get(); }
    // What it brought, until the player has taken it. On a friend's farm that is nobody's business.
    void refreshInCar();
    void showDeliveryAnimation(const PlayerOrderReward& reward, CallbackVoid callback);
    bool onClick() override;

private:
    void onInit() override;
    void onEnable() override;
    void onDisable() override;

    Ref<OrdersCarHero3D> car_;
};

} // namespace game
