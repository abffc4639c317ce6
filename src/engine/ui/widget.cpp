#include "engine/ui/widget.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace engine {

void Widget::describe(ComponentClass& c) {
    c.optional("colour", &Widget::colour, &Widget::setColour);
    AnchoredRectangle::describe(c);
    c.optional("width", &Widget::width, &Widget::setWidth);
    c.optional("height", &Widget::height, &Widget::setHeight);
    c.optional("depth", &Widget::depth, &Widget::setDepth);
    c.optional("pivot", &Widget::pivot, &Widget::setPivot);
}

Vec2 shareOf(Pivot pivot) {
    int place = static_cast<int>(pivot);
    return {static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
}

void Widget::setSize(int width, int height) {
    if (width != width_ || height != height_) {
        width_ = width;
        height_ = height;
        shapeChanged();
    }
}

void Widget::setPivot(Pivot pivot) {
    if (pivot != pivot_) {
        pivot_ = pivot;
        shapeChanged();
    }
}

Box Widget::box() const {
    Vec2 size{static_cast<float>(width_), static_cast<float>(height_)};
    Vec2 share = shareOf(pivot_);
    return Box{0, 0, size.x, size.y}.movedBy({-size.x * share.x, -size.y * share.y});
}

void Widget::place(const Box& box) {
    Vec3 scale = object().localScale();
    auto units = [](float length, float stretch) {
        return stretch == 0
                   ? 0
                   : std::max(0, static_cast<int>(std::lround(length / std::abs(stretch))));
    };
    setSize(units(box.width(), scale.x), units(box.height(), scale.y));
    object().setLocalPosition({box.at(shareOf(pivot_)), object().localPosition().z});
}

Box Widget::drawBox() const {
    Box whole = box();
    Vec2 low = whole.at({drawRegion_.left, drawRegion_.bottom});
    Vec2 high = whole.at({drawRegion_.right, drawRegion_.top});
    return {low.x, low.y, high.x, high.y};
}

namespace {

std::optional<Box> seenBounds(const Object& object, const Object& space) {
    std::optional<Box> bounds;
    auto join = [&](const Box& box) { bounds = bounds ? bounds->joinedWith(box) : box; };
    for (const Component* component : object.components()) {
        if (auto* widget = dynamic_cast<const Widget*>(component); widget && widget->isRunning()) {
            join(boxIn(&space, object, widget->box()));
        }
    }
    for (const Object* child : object.children()) {
        if (!child->isActive()) {
            continue;
        }
        std::optional<Box> below = seenBounds(*child, space);
        const Panel* panel = child->find<Panel>();
        if (below && panel && panel->isRunning() && panel->clipping() == Clipping::Inside) {
            below = below->within(boxIn(&space, *child, panel->box()));
        }
        if (below) {
            join(*below);
        }
    }
    return bounds;
}

} // namespace

Box boundsOf(const Object& top, const Object& space) {
    return top.isActiveInTree() ? seenBounds(top, space).value_or(Box()) : Box();
}

} // namespace engine
