#pragma once

#include "game/farm/orders/one_order.h"
#include "game/scenes/widgets/state_layout.h"

namespace game {

class GGButton;

// A customer's slip on the board.
class OrdersOnePointer final : public Component {
public:
    static void describe(ComponentClass& c);

    enum class OrderPointerState {
        Ready,
        ReadyActive,
        UnReady,
        UnReadyActive,
        WithTimer,
        WithTimerActive
    };

    void refreshPointer(const OneOrder& order, bool isActive);
    void animateAppear(UTweenManager& tween, float duration); // is pinned to the board
    GGButton& button() const { return *button_; }

private:
    StateLayoutOf<OrderPointerState> pointerStateLayout_;
    Ref<SpriteWidget> heroSprite_;
    Ref<GGButton> button_;
};

} // namespace game
