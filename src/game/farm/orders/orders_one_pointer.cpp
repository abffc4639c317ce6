#include "game/farm/orders/orders_one_pointer.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/sprite_widget.h"
#include "framework/tweens/tween_manager.h"
#include "game/farm/orders/orders_manager.h"
#include "game/scenes/widgets/gg_button.h"

namespace game {

void OrdersOnePointer::describe(ComponentClass& c) {
    c.required("pointerStateLayout", &OrdersOnePointer::pointerStateLayout_);
    c.required("heroSprite", &OrdersOnePointer::heroSprite_);
    c.required("button", &OrdersOnePointer::button_);
}

void OrdersOnePointer::refreshPointer(const OneOrder& order, bool isActive) {
    using enum OrderPointerState;
    bool isCanceled = order.state == OrderState::CanceledOrder;
    bool isReady = order.state == OrderState::ReadyForShipping;
    pointerStateLayout_.setState(isCanceled ? (isActive ? WithTimerActive : WithTimer)
                                 : isReady  ? (isActive ? ReadyActive : Ready)
                                            : (isActive ? UnReadyActive : UnReady));
    heroSprite_->setSprite(findSprite(OrdersManager::getHeroInfo(order.heroId).picture));
    heroSprite_->setAlpha(isCanceled ? 0.5f : 1);
}

void OrdersOnePointer::animateAppear(UTweenManager& tween, float duration) {
    constexpr float height = 100; // from which it falls
    auto* node = &object().findOrAdd<UTweenable>();
    Vec3 place = object().localPosition();
    object().setLocalPosition(place + Vec3{0, height, 0});
    object().setLocalScale({0, 0, 1});
    tween.runAction(node, ScaleTo(duration * 0.3f, 1));
    tween.runAction(node, Ease(Easing::EaseOutBack(), MoveTo(duration, place.xy())));
}

} // namespace game
