#include "game/shops/crystals_price_label.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/time_format.h"

#include <utility>

namespace game {

void CrystalsPriceLabel::describe(ComponentClass& c) {
    c.required("iconCrystal", &CrystalsPriceLabel::iconCrystal_);
    c.required("labelCrystal", &CrystalsPriceLabel::labelCrystal_);
}

void CrystalsPriceLabel::setPrice(int price) {
    if (lastPrice_ != price) {
        setText(NumbersFormat::formatLongNumber(price));
        lastPrice_ = price;
        iconCrystal_->object().setActive(true);
    }
}

void CrystalsPriceLabel::setText(std::string text) {
    lastPrice_.reset();
    labelCrystal_->setText(std::move(text));
    alignCrystalIcon();
    iconCrystal_->object().setActive(false);
}

void CrystalsPriceLabel::alignCrystalIcon() {
    Object& icon = iconCrystal_->object();
    Object& label = labelCrystal_->object();
    if (!iconPlace_) {
        iconPlace_ = icon.localPosition().xy();
        labelPlace_ = label.localPosition().xy();
    }
    Vec2 text = labelCrystal_->printedSize();
    float size = 1.2f * text.y;
    iconCrystal_->setSize(static_cast<int>(size), static_cast<int>(size));
    label.setLocalPosition(Vec2{labelPlace_.x + 0.5f * size, labelPlace_.y - 0.1f * text.y});
    icon.setLocalPosition(Vec2{-0.55f * size - 0.5f * text.x, iconPlace_->y + 0.08f * text.y});
}

} // namespace game
