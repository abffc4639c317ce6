#include "engine/ui/sprite_widget.h"

#include "engine/drawing/painter.h"
#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"

#include <algorithm>
#include <array>

namespace engine {

void SpriteWidget::describe(ComponentClass& c) {
    Widget::describe(c);
    c.optional("sprite", &SpriteWidget::sprite, &SpriteWidget::setSprite);
    c.optional("mirror", &SpriteWidget::mirror, &SpriteWidget::setMirror);
    c.optional("fixedAspect", &SpriteWidget::fixedAspect, &SpriteWidget::setFixedAspect);
}

void SpriteWidget::draw(Painter& painter) const {
    if (!sprite_) {
        return;
    }
    Box place = drawBox();
    if (place.width() <= 0 || place.height() <= 0) {
        return;
    }
    if (fixedAspect_) {
        Vec2 size{static_cast<float>(sprite_->width()), static_cast<float>(sprite_->height())};
        place = Box::around(place.centre(),
                            size * std::min(place.width() / size.x, place.height() / size.y));
    }
    if (mirror_ == Mirror::Horizontal || mirror_ == Mirror::Both) {
        std::swap(place.left, place.right);
    }
    if (mirror_ == Mirror::Vertical || mirror_ == Mirror::Both) {
        std::swap(place.bottom, place.top);
    }
    if (sprite_->border() == SpriteBorder() || fixedAspect_) {
        painter.sprite(*sprite_, place, tint());
    } else {
        drawSliced(painter, place);
    }
}

void SpriteWidget::drawSliced(Painter& painter, const Box& place) const {
    // Where the borders end, along one axis: as shares of the picture and of the place. Borders
    // that don't fit shrink together.
    struct Cuts {
        std::array<float, 4> picture;
        std::array<float, 4> place;
    };
    auto cut = [](float from, float to, int low, int high, int size) {
        float lowShare = static_cast<float>(low) / static_cast<float>(size);
        float highShare = static_cast<float>(high) / static_cast<float>(size);
        float length = std::abs(to - from);
        float fit = low + high > 0 ? std::min(1.0f, length / static_cast<float>(low + high)) : 1.0f;
        float way = to < from ? -fit : fit;
        return Cuts{
            {0, lowShare, 1 - highShare, 1},
            {from, from + way * static_cast<float>(low), to - way * static_cast<float>(high), to}};
    };
    const SpriteBorder& border = sprite_->border();
    Cuts x = cut(place.left, place.right, border.left, border.right, sprite_->width());
    Cuts y = cut(place.bottom, place.top, border.bottom, border.top, sprite_->height());
    const Region& region = sprite_->region(painter.pixelsPerUnit());
    for (std::size_t row = 0; row < 3; ++row) {
        for (std::size_t column = 0; column < 3; ++column) {
            Box part{x.picture[column], y.picture[row], x.picture[column + 1], y.picture[row + 1]};
            Box to{x.place[column], y.place[row], x.place[column + 1], y.place[row + 1]};
            if (to.width() != 0 && to.height() != 0) {
                painter.quad(region, to, part, tint());
            }
        }
    }
}

} // namespace engine
