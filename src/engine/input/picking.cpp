#include "engine/input/picking.h"

#include "engine/drawing/camera.h"
#include "engine/objects/field_kinds.h"
#include "engine/values/process_value.h"

namespace engine {

namespace {

ProcessValue<std::vector<PolygonCollider*>> colliders;

} // namespace

void PolygonCollider::describe(ComponentClass& c) {
    c.optional("outline", &PolygonCollider::outline);
}

void PolygonCollider::onEnable() { colliders->push_back(this); }

void PolygonCollider::onDisable() { std::erase(*colliders, this); }

// Counts the edges to the right of the point.
bool PolygonCollider::contains(Vec2 worldPoint) const {
    Vec2 point = object().pointToLocal(worldPoint).xy();
    bool inside = false;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        Vec2 a = outline[i];
        Vec2 b = outline[(i + 1) % outline.size()];
        if ((a.y > point.y) != (b.y > point.y) &&
            point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y)) {
            inside = !inside;
        }
    }
    return inside;
}

Object* pickObject(const Camera& camera, Vec2 pixel, std::uint32_t layers) {
    Vec2 point = camera.screenToWorld(pixel).xy();
    const PolygonCollider* nearest = nullptr;
    for (const PolygonCollider* collider : *colliders) {
        const Object& object = collider->object();
        if (collider->isRunning() && (layers >> object.layer() & 1u) &&
            (!nearest || object.worldPosition().z < nearest->object().worldPosition().z) &&
            collider->contains(point)) {
            nearest = collider;
        }
    }
    return nearest ? &nearest->object() : nullptr;
}

} // namespace engine
