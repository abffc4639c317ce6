/*
 * Works out the boxes that the interface stands in. UiRoot turns the screen's pixels into units of
 * a fixed height and is listed in uiTree() while enabled; a panel without a region of its own
 * takes its box from the root above it.
 */
#include "engine/ui/panel.h"

#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/ui_tree.h"

namespace engine {

void UiRoot::describe(ComponentClass& c) { c.optional("activeHeight", &UiRoot::activeHeight); }

void Panel::describe(ComponentClass& c) {
    AnchoredRectangle::describe(c);
    c.optional("depth", &Panel::depth, &Panel::setDepth);
    c.optional("clipping", &Panel::clipping, &Panel::setClipping);
    c.optional<Panel, const Box&, const Box&>("clipRegion", &Panel::clipRegion,
                                              &Panel::setClipRegion);
    c.optional("clipOffset", &Panel::clipOffset, &Panel::setClipOffset);
}

// With an activeHeight of 1080, a screen 540 pixels high has 2 units to a pixel.
float UiRoot::pixelSize() const { return static_cast<float>(activeHeight) / screen().size.y; }

Box UiRoot::box() const { return Box::around({}, screen().size * pixelSize()); }

Vec2 UiRoot::safeAreaSize() const { return screen().safeArea.size() * pixelSize(); }

void UiRoot::onEnable() { uiTree().roots.push_back(this); }

void UiRoot::onDisable() { std::erase(uiTree().roots, this); }

Box Panel::box() const {
    // A region equal to a default Box counts as none.
    if (region_ != Box()) {
        return region_.movedBy(offset_);
    }
    const UiRoot* root = object().findInParents<UiRoot>();
    return root ? boxIn(&object(), root->object(), root->box()) : Box();
}

void Panel::place(const Box& box) {
    Vec3 scale = object().localScale();
    Vec2 position = object().localPosition().xy();
    // Undoes position and scale, then the offset, which box() adds again: left 110 at position 10,
    // scale 2 and offset 5 is stored as 45.
    region_ = {(box.left - position.x) / scale.x - offset_.x,
               (box.bottom - position.y) / scale.y - offset_.y,
               (box.right - position.x) / scale.x - offset_.x,
               (box.top - position.y) / scale.y - offset_.y};
}

} // namespace engine
