#include "game/farm/factory/factory_piece_item.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/time_format.h"
#include "game/farm/builder_config.h"
#include "game/scenes/widgets/gg_button.h"

namespace game {

void FactoryPieceItem::describe(ComponentClass& c) {
    c.required("stateLayout", &FactoryPieceItem::stateLayout_);
    c.required("productSprite", &FactoryPieceItem::productSprite_);
    c.required("priceLabel", &FactoryPieceItem::priceLabel_);
    c.required("button", &FactoryPieceItem::button_);
    c.optional("givesProduct", &FactoryPieceItem::givesProduct);
}

void FactoryPieceItem::refreshRow(const FactoryPieceInfo& info) {
    info_ = info;
    redraw();
}

void FactoryPieceItem::preview(const BarnProduct* product) {
    if (std::exchange(previewProduct_, product) != product) {
        redraw();
    }
}

void FactoryPieceItem::redraw() {
    const BarnProduct* product = previewProduct_ ? previewProduct_ : info_.productInside;
    if (product) {
        productSprite_->setSprite(BuilderConfig::icon(*product));
    }
    priceLabel_->setText(NumbersFormat::formatLongNumber(info_.purchasePrice));
    stateLayout_.setState(product             ? Look::WithProduct
                          : info_.isForSale   ? Look::ForSale
                          : info_.isAvailable ? Look::Empty
                                              : Look::Locked);
    button_->setIsEnabled(info_.isForSale || (givesProduct && product));
}

} // namespace game
