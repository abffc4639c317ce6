#pragma once

#include "game/farm/barn/product_quantity.h"
#include "game/scenes/widgets/state_layout.h"

namespace game {

// How much of a product an order needs, and how much the barn has.
class OrdersOneProduct final : public Component {
public:
    static void describe(ComponentClass& c);

    enum class OrderProductState { Ready, NotReady };

    void createRow(const ProductQuantity& needed);

private:
    StateLayoutOf<OrderProductState> stateLayout_;
    Ref<SpriteWidget> productSprite_;
    Ref<Label> quantityLabel_;
};

} // namespace game
