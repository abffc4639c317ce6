#pragma once

#include "game/farm/orders/orders_car_hero_3d.h"
#include "game/scenes/question.h"
#include "game/scenes/widgets/state_layout.h"

namespace game {

class BackwardTimer;

// What the delivery car brings: when it will be back, or what it has brought. Answers whether the player
// has taken it.
class OrdersDeliveryPopUp final : public Question<OrdersDeliveryPopUp, bool> {
public:
    static void describe(ComponentClass& c);

    enum class OrderDeliveryStates { InProgress, Delivered };

private:
    void onStart() override;
    void onEnable() override;
    void onDisable() override;
    void refresh();
    void onCollectButtonClick();

    bool isCollected_ = false;
    StateLayoutOf<OrderDeliveryStates> deliveryStateLayout_;
    Ref<CandyButton> collectButton_;
    Ref<BackwardTimer> backwardTimer_;
    StateLayoutOf<OrdersCarHero3D::InCar> load_;
    Ref<Grid> rewards_;
    Ref<SpriteWidget> productSprite_;
    Ref<Label> crystalsLabel_;
    Ref<Label> experienceLabel_;
};

} // namespace game
