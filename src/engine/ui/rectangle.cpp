#include "engine/ui/rectangle.h"

#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace engine {

namespace {

// All that layouts know of the window.
using Room = std::pair<Vec2, Box>;
Room room() { return {screen().size, screen().safeArea}; }

struct Layout {
    std::vector<AnchoredRectangle*> following; // parents first, as they were enabled
    Room lastRoom = room();
    int sizes = 1; // that the screen has had
    std::vector<Delegate<>> later;
};
ProcessValue<Layout> layout;

} // namespace

std::array<Vec3, 4> Rectangle::worldCorners() const {
    Box edges = box();
    return {object().pointToWorld({edges.left, edges.bottom}),
            object().pointToWorld({edges.left, edges.top}),
            object().pointToWorld({edges.right, edges.top}),
            object().pointToWorld({edges.right, edges.bottom})};
}

Box boxIn(const Object* space, const Object& object, const Box& box) {
    if (space == &object) {
        return box;
    }
    Affine place = space ? space->toWorld().inverse() * object.toWorld() : object.toWorld();
    Box found;
    bool first = true;
    for (Vec2 corner : {Vec2{box.left, box.bottom},
                        {box.left, box.top},
                        {box.right, box.top},
                        {box.right, box.bottom}}) {
        Vec2 p = place.point(corner).xy();
        Box point{p.x, p.y, p.x, p.y};
        found = first ? point : found.joinedWith(point);
        first = false;
    }
    return found;
}

void Anchor::describe(FieldList& f) {
    f.required("target", &Anchor::target);
    f.optional("relative", &Anchor::relative);
    f.optional("absolute", &Anchor::absolute);
}

void AnchoredRectangle::describe(ComponentClass& c) {
    c.optional("fill", &AnchoredRectangle::filledObject, &AnchoredRectangle::setFilledObject);
    c.optional("left", &AnchoredRectangle::left);
    c.optional("right", &AnchoredRectangle::right);
    c.optional("bottom", &AnchoredRectangle::bottom);
    c.optional("top", &AnchoredRectangle::top);
    c.optional("anchorUpdate", &AnchoredRectangle::anchorUpdate,
               &AnchoredRectangle::setAnchorUpdate);
    c.optional("alpha", &AnchoredRectangle::alpha, &AnchoredRectangle::setAlpha);
}

void AnchoredRectangle::updateAnchors() {
    if (!isAnchored()) {
        return;
    }
    const Object* parent = object().parent();
    auto edges = [&](const Anchor& anchor) {
        const Rectangle* rectangle = anchor.target->find<Rectangle>();
        return boxIn(parent, *anchor.target, rectangle ? rectangle->box() : Box());
    };
    // Rotation is left out: a turned widget keeps its size.
    Vec3 scale = object().localScale();
    Vec2 position = object().localPosition().xy();
    Box now = box();
    now = Box{now.left * scale.x, now.bottom * scale.y, now.right * scale.x, now.top * scale.y}
              .movedBy(position);

    auto follow = [&](const Anchor& low, const Anchor& high, float& lowEdge, float& highEdge,
                      auto place) {
        float size = highEdge - lowEdge;
        if (low.target) {
            lowEdge = place(edges(low), low.relative) + low.absolute;
        }
        if (high.target) {
            highEdge = place(edges(high), high.relative) + high.absolute;
        }
        if (low.target && !high.target) {
            highEdge = lowEdge + size;
        } else if (high.target && !low.target) {
            lowEdge = highEdge - size;
        }
    };
    follow(left, right, now.left, now.right, [](const Box& of, float share) {
        return of.at({share, 0}).x;
    });
    follow(bottom, top, now.bottom, now.top, [](const Box& of, float share) {
        return of.at({0, share}).y;
    });
    place(now);
}

void AnchoredRectangle::fill(Object& target, float overhang) {
    left = {&target, 0, -overhang};
    right = {&target, 1, overhang};
    bottom = {&target, 0, -overhang};
    top = {&target, 1, overhang};
    updateAnchors();
}

Ref<Object> AnchoredRectangle::filledObject() const {
    bool fills = left == Anchor{left.target, 0, 0} && right == Anchor{left.target, 1, 0} &&
                 bottom == Anchor{left.target, 0, 0} && top == Anchor{left.target, 1, 0};
    return fills ? left.target : nullptr;
}

void AnchoredRectangle::setFilledObject(Ref<Object> target) {
    if (target) {
        left = bottom = {target, 0, 0};
        right = top = {target, 1, 0};
    }
}

void AnchoredRectangle::moveBy(Vec2 distance) {
    object().setLocalPosition(object().localPosition() + distance);
    left.absolute += distance.x;
    right.absolute += distance.x;
    bottom.absolute += distance.y;
    top.absolute += distance.y;
}

void AnchoredRectangle::setAnchorUpdate(AnchorUpdate update) {
    if (isRunning()) {
        std::erase(layout->following, this);
        if (update == AnchorUpdate::Always) {
            layout->following.push_back(this);
        }
    }
    anchorUpdate_ = update;
}

void AnchoredRectangle::onEnable() {
    if (anchorUpdate_ == AnchorUpdate::Always) {
        layout->following.push_back(this);
    }
}

void AnchoredRectangle::onDisable() {
    if (anchorUpdate_ == AnchorUpdate::Always) {
        std::erase(layout->following, this);
    }
}

void AnchoredRectangle::onSettle() {
    if (!settled_ || anchorUpdate_ != AnchorUpdate::OnStart) {
        placedFor_ = 0;
    }
    settled_ = true;
    findPlace();
}

// What it stands in and what it is anchored to come first: they may be new as well, or hidden, or
// later in the tree.
void AnchoredRectangle::findPlace() {
    if (placedFor_ == layout->sizes) {
        return;
    }
    placedFor_ = layout->sizes;
    for (const Object* needed : {object().parent(), left.target.get(), right.target.get(),
                                 bottom.target.get(), top.target.get()}) {
        if (auto* first = needed ? needed->findInParents<AnchoredRectangle>() : nullptr) {
            first->findPlace();
        }
    }
    updateAnchors();
}

void layOutLater(Delegate<> work) { layout->later.push_back(std::move(work)); }

void updateLayout() {
    std::vector<AnchoredRectangle*>& following = layout->following;
    if (std::exchange(layout->lastRoom, room()) != room()) {
        ++layout->sizes;
        for (Object* root : Object::roots()) {
            for (AnchoredRectangle* rectangle : root->findAllInChildren<AnchoredRectangle>()) {
                attempt([&] { rectangle->findPlace(); });
            }
        }
    } else {
        for (AnchoredRectangle* rectangle : following) {
            rectangle->placedFor_ = 0;
        }
        for (std::size_t i = 0; i < following.size(); ++i) {
            attempt([&] { following[i]->findPlace(); });
        }
    }
    for (std::size_t i = 0; i < layout->later.size(); ++i) {
        attempt([work = std::move(layout->later[i])] { work(); });
    }
    layout->later.clear();
}

} // namespace engine
