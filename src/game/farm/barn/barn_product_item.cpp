#include "game/farm/barn/barn_product_item.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "game/farm/builder_config.h"

#include <fmt/format.h>

namespace game {

void BarnProductItem::describe(ComponentClass& c) {
    GGButton::describe(c);
    c.required("iconPlace", &BarnProductItem::iconPlace_);
    c.required("quantity", &BarnProductItem::quantity_);
}

void BarnProductItem::showProduct(const BarnProductQuantity& held) {
    iconPlace_->setSprite(BuilderConfig::icon(*held.product));
    quantity_->setText(fmt::format("×{}", held.quantity));
}

} // namespace game
