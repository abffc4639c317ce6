#include "game/farm/map/product_draggable_icon.h"

#include "engine/drawing/camera.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/translation.h"
#include "game/farm/map/draggable_icons_scroll_view.h"
#include "game/farm/rules.h"
#include "game/shops/crystals_price_label.h"

#include <cmath>

namespace game {

namespace {

constexpr float liftedAfter = 15; // units upwards
constexpr float awayAfter = liftedAfter + 30;

} // namespace

void ProductDraggableIcon::describe(ComponentClass& c) {
    c.required("iconPlace", &ProductDraggableIcon::iconPlace_);
    c.optional("lockedLabel", &ProductDraggableIcon::lockedLabel_);
    c.optional("price", &ProductDraggableIcon::price_);
    c.required("stateLayout", &ProductDraggableIcon::stateLayout_);
}

void ProductDraggableIcon::showItem(const Item& item, DraggableIconsScrollView& row) {
    item_ = item;
    row_ = &row;
    iconPlace_->setSprite(item.icon);
    iconPlace_->setAlpha(item.isLocked ? 0.4f : 1);
    if (item.isLocked && item.product && lockedLabel_) {
        lockedLabel_->setText(
            Translation::_("Level {count}", {{"count", std::to_string(item.product->minLevel)}}));
    }
    if (price_) {
        price_->object().setActive(item.crystals > 0 && !item.isLocked);
        price_->setPrice(item.crystals);
    }
    setChosen(false);
}

void ProductDraggableIcon::setChosen(bool chosen) {
    stateLayout_.setState(item_.isLocked ? Look::Locked : chosen ? Look::Chosen : Look::Idle);
}

Vec2 ProductDraggableIcon::dragged() const {
    const Camera* camera = Camera::ofLayer(object().layer());
    return camera ? totalDrag() / camera->pixelsPerUnit() : totalDrag();
}

void ProductDraggableIcon::onPress(bool pressed) {
    DragItem::onPress(pressed);
    if (!item_.isLocked && row_) {
        row_->press(iconPlace_->object(), pressed);
    }
    if (pressed) {
        isAway_ = false;
        grip_ = iconPlace_->object().worldPosition() - uiTouches().worldPoint();
        row_->signalOnTouch.Invoke(*this);
    }
}

void ProductDraggableIcon::onDragRequested() {
    Vec2 way = dragged();
    // Who scrolls a long row comes up a little as well.
    auto* row = object().findInParents<ScrollView>();
    bool isMeant = !row || !row->shouldMove() || way.y > std::abs(way.x) / 2;
    bool isLifted = item_.isAlone || (way.y > liftedAfter && isMeant);
    if (!item_.isLocked && isLifted && row_->take(*this, iconPlace_->object())) {
        startDragging();
    }
}

void ProductDraggableIcon::onTaken() { iconPlace_->setAlpha(0); }

void ProductDraggableIcon::onCarried(Vec2) {
    row_->carry(uiTouches().worldPoint() + grip_); // also after a turn of the window
    isAway_ = isAway_ || dragged().y > awayAfter;
}

void ProductDraggableIcon::onUpdate() {
    if (isDragging()) {
        row_->signalOnDragged.Invoke(*this);
    }
}

void ProductDraggableIcon::onDropped(Object* below) {
    iconPlace_->setAlpha(1);
    if (row_) {
        row_->drop(*this, below != nullptr);
    }
}

} // namespace game
