/*
 * Carries an object along with the touch that pressed it. A press only arms it; the first movement
 * asks onDragRequested(), which may start the drag, and a release or onDisable() ends it with one
 * onDropped().
 */
#include "engine/ui/drag_item.h"

#include "engine/drawing/camera.h"
#include "engine/objects/object.h"
#include "engine/ui/collider.h"

namespace engine {

void DragItem::makeTouchable(bool touchable) {
    if (BoxCollider* collider = object().find<BoxCollider>()) {
        collider->setEnabled(touchable);
    }
}

void DragItem::startDragging() {
    // Without a press, or while it is already carried, a call does nothing.
    if (pressed_ && !dragging_) {
        dragging_ = true;
        uiTouches().preventClick(object());
        makeTouchable(false);
        onTaken();
    }
}

void DragItem::onPress(bool pressed) {
    pressed_ = pressed;
    total_ = {};
    if (!pressed && dragging_) {
        // Cleared before onDropped() runs, so that an override finds the drag already over.
        dragging_ = false;
        makeTouchable(true);
        onDropped(uiTouches().current().over.get());
    }
}

void DragItem::onDrag(Vec2 pixels) {
    total_ += pixels;
    if (!dragging_) {
        onDragRequested();
    }
    // Asked anew, since onDragRequested() may just have taken it: the first movement then carries
    // it too.
    if (dragging_) {
        onCarried(pixels);
    }
}

void DragItem::onCarried(Vec2 pixels) {
    if (const Camera* camera = Camera::ofLayer(object().layer())) {
        object().setWorldPosition(object().worldPosition() + pixels / camera->pixelsPerUnit());
    }
}

void DragItem::onDisable() {
    pressed_ = false;
    if (std::exchange(dragging_, false)) {
        makeTouchable(true);
        onDropped(nullptr);
    }
}

} // namespace engine
