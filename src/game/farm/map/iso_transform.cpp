#include "game/farm/map/iso_transform.h"

#include "engine/animation/animator.h"
#include "engine/input/picking.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "game/farm/world/isometric.h"

#include <cmath>
#include <numbers>

namespace game {

void IsoTransform::describe(ComponentClass& c) {
    c.optional("position", &IsoTransform::Position, &IsoTransform::setPosition);
    c.optional("size", &IsoTransform::Size, &IsoTransform::setSize);
    c.optional("sortingAnchor", &IsoTransform::sortingAnchor);
}

void IsoTransform::setPosition(Vec3 position) {
    position_ = position;
    resolve();
}

void IsoTransform::setSize(Vec3 size) {
    size_ = size;
    resolve();
}

void IsoTransform::resolve() {
    Vec3 place = Isometric::IsoToScreen(position_);
    place.z = Isometric::depthOf(position_, size_, sortingAnchor);
    object().setLocalPosition(place);
}

void IsoTransform::updateCollider() {
    if (colliderType == ColliderType::NoCollider) {
        return;
    }
    Vec3 half = size_ * 0.5f;
    auto corner = [&](float x, float y, float z) {
        return Isometric::IsoToScreen({x * half.x, y * half.y, z * half.z}).xy();
    };
    auto& outline = object().findOrAdd<PolygonCollider>().outline;
    if (colliderType == ColliderType::BottomOfCube) {
        outline = {corner(-1, -1, 1), corner(1, -1, 1), corner(1, -1, -1), corner(-1, -1, -1)};
    } else {
        outline = {corner(-1, -1, 1), corner(-1, 1, 1),  corner(1, 1, 1),
                   corner(1, 1, -1),  corner(1, -1, -1), corner(-1, -1, -1)};
    }
}

bool IsoTransform::handleClick() { return signalOnClick && signalOnClick(); }

bool IsoTransform::handleLongClick() {
    return (longClickHandler && longClickHandler(*this)) || handleClick();
}

void IsoTransform::handleClickStart() {
    if (touchStartHandler) {
        touchStartHandler(*this);
    }
}

void IsoTransform::handleClickFinish() {
    if (touchEndHandler) {
        touchEndHandler(*this);
    }
}

UTweenable& IsoTransform::tweenNode() {
    if (!tweenNode_) {
        tweenNode_ = &object().findOrAdd<UTweenable>();
    }
    return *tweenNode_;
}

void IsoTransform3D::describe(ComponentClass& c) {
    IsoTransform::describe(c);
    c.optional("animator", &IsoTransform3D::animator);
}

void IsoTransform3D::setRotation(float angle) {
    constexpr float profile = 0.35f; // up to this slope we see faces; paths rise by more
    IsoTransform::setRotation(angle);
    if (animator) {
        float radians = angle * std::numbers::pi_v<float> / 180;
        Vec2 way = Isometric::IsoToScreen({std::sin(radians), 0, std::cos(radians)}).xy();
        animator->face({way.x, way.y - profile * std::abs(way.x)});
    }
}

} // namespace game
