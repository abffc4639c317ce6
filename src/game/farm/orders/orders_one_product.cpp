#include "game/farm/orders/orders_one_product.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/rules.h"

#include <fmt/format.h>

namespace game {

void OrdersOneProduct::describe(ComponentClass& c) {
    c.required("stateLayout", &OrdersOneProduct::stateLayout_);
    c.required("productSprite", &OrdersOneProduct::productSprite_);
    c.required("quantityLabel", &OrdersOneProduct::quantityLabel_);
}

void OrdersOneProduct::createRow(const ProductQuantity& needed) {
    constexpr Colour enough = Colour::fromBytes(156, 60, 0);
    constexpr Colour tooFew = Colour::fromBytes(218, 21, 0);
    int held = BarnManager::Instance().getProductQuantity(needed.productId);
    bool isReady = held >= needed.quantity;
    productSprite_->setSprite(BarnProduct::getIcon(needed.productId));
    quantityLabel_->setText(fmt::format("{}/{}", held, needed.quantity));
    quantityLabel_->setColour(isReady ? enough : tooFew);
    stateLayout_.setState(isReady ? OrderProductState::Ready : OrderProductState::NotReady);
}

} // namespace game
