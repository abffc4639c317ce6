#include "game/farm/map/draggable_icons_scroll_view.h"

#include "engine/drawing/camera.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/grid.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite_widget.h"
#include "framework/tweens/tween_manager.h"

#include <cmath>

namespace game {

namespace {

constexpr float underFinger = 1.3f; // so large is what is pressed or carried

} // namespace

void DraggableIconsScrollView::describe(ComponentClass& c) {
    c.required("scrollView", &DraggableIconsScrollView::scrollView_);
    c.required("grid", &DraggableIconsScrollView::grid_);
    c.required("itemPrefab", &DraggableIconsScrollView::itemPrefab_);
    c.required("carried", &DraggableIconsScrollView::carried_);
    c.required("tween", &DraggableIconsScrollView::tween_);
}

void DraggableIconsScrollView::initItems(const std::vector<ProductDraggableIcon::Item>& items) {
    for (const Ref<ProductDraggableIcon>& icon : icons_) {
        icon->object().destroy();
    }
    icons_.clear();
    for (const ProductDraggableIcon::Item& item : items) {
        auto& icon = itemPrefab_.create<ProductDraggableIcon>(&grid_->object());
        icon.showItem(item, *this);
        icons_.emplace_back(&icon);
    }
    grid_->reposition();
    scrollView_->resetPosition();
}

int DraggableIconsScrollView::fitInto(int room) {
    auto shown = static_cast<float>(icons_.size());
    float fitting = static_cast<float>(room) / grid_->cellWidth;
    bool isLong = shown > fitting;
    if (isLong) {
        shown = std::floor(fitting - 0.5f) + 0.5f;
    }
    float width = shown * grid_->cellWidth;
    Panel& window = scrollView_->panel();
    window.setClipRegion({}, {width, window.clipRegion().height()});
    scrollView_->contentPivot = isLong ? Pivot::Left : Pivot::Center;
    scrollView_->resetPosition();
    return static_cast<int>(width);
}

const Object& DraggableIconsScrollView::carried() const { return carried_->object(); }

void DraggableIconsScrollView::press(Object& picture, bool isPressed) {
    UTweenable& node = picture.findOrAdd<UTweenable>();
    tween_->stopAllActions(&node);
    tween_->runAction(&node, ScaleTo(0.2f, isPressed ? underFinger : 1));
}

bool DraggableIconsScrollView::take(ProductDraggableIcon& icon, const Object& picture) {
    if (taken_) {
        return false;
    }
    taken_ = &icon;
    carried_->setSprite(icon.item().icon);
    carried_->object().setActive(true);
    carried_->object().setLocalScale(picture.localScale()); // it grows on
    press(carried_->object(), true);
    return true;
}

void DraggableIconsScrollView::carry(Vec3 worldPosition) {
    carried_->object().setWorldPosition(worldPosition);
}

void DraggableIconsScrollView::consume() { carried_->object().setActive(false); }

void DraggableIconsScrollView::drop(ProductDraggableIcon& icon, bool byFinger) {
    taken_ = nullptr;
    (byFinger ? signalOnDropped : signalOnCancelled).Invoke(icon);
    if (!carried_ || !carried_->object().isActive()) {
        return;
    }
    press(carried_->object(), false);
    tween_->runAction(
        carried_->object().find<UTweenable>(),
        MoveTo(0.3f, placeOver(icon.object(), *carried_->object().parent()))
            ->then(CallFunc([carried = carried_] { carried->object().setActive(false); })));
}

} // namespace game
