/*
 * Finds the object under a pixel. Enabled colliders enter themselves in a shared list, which
 * pickObject() searches for the smallest world z at that point. It goes by the visible pictures
 * first and by the outlines only if that finds nothing, so a near miss of a picture can still hit
 * its outline, but never ahead of a picture that was really hit.
 */
#include "engine/input/picking.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/objects/field_kinds.h"
#include "engine/values/process_value.h"

#include <algorithm>
#include <limits>

namespace engine {

namespace {

constexpr float Nowhere = std::numeric_limits<float>::infinity();

ProcessValue<std::vector<PolygonCollider*>> colliders;

float depthOfOutline(const PolygonCollider& thing, Vec2 point) {
    return thing.contains(point) ? thing.object().worldPosition().z : Nowhere;
}

// What shows no picture, since its figure is drawn by somebody else, is taken to fill its outline.
float depthOfPicture(const PolygonCollider& thing, Vec2 point) {
    float depth = Nowhere;
    bool hasPicture = false;
    for (const auto* picture : thing.object().findAllInChildren<SpriteRenderer>()) {
        if (picture->isRunning() && picture->sprite) {
            hasPicture = true;
            if (picture->covers(point)) {
                depth = std::min(depth, picture->object().worldPosition().z);
            }
        }
    }
    // Having a picture and missing it leaves the depth at Nowhere; only a thing without one falls
    // back to its outline here.
    return hasPicture ? depth : depthOfOutline(thing, point);
}

} // namespace

void PolygonCollider::describe(ComponentClass& c) {
    c.optional("outline", &PolygonCollider::outline);
}

void PolygonCollider::onEnable() { colliders->push_back(this); }

void PolygonCollider::onDisable() { std::erase(*colliders, this); }

// Counts the edges to the right of the point, in the world: a thing that is squashed flat has no inside there.
bool PolygonCollider::contains(Vec2 worldPoint) const {
    Affine2 place = object().toWorld();
    bool inside = false;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        Vec2 a = place.point(outline[i]);
        Vec2 b = place.point(outline[(i + 1) % outline.size()]);
        // Exactly one end must lie above the point, so a corner shared by two edges isn't counted
        // twice and level edges, which would divide by zero, are skipped. In a square from 0 to 4,
        // the point (1, 2) has only the edge at x = 4 to its right: one flip, inside.
        if ((a.y > worldPoint.y) != (b.y > worldPoint.y) &&
            worldPoint.x < a.x + (b.x - a.x) * (worldPoint.y - a.y) / (b.y - a.y)) {
            inside = !inside;
        }
    }
    return inside;
}

Object* pickObject(const Camera& camera, Vec2 pixel, std::uint32_t layers) {
    Vec2 point = camera.screenToWorld(pixel).xy();
    auto nearest = [&](auto depthAt) {
        Object* found = nullptr;
        float depth = Nowhere;
        for (const PolygonCollider* collider : *colliders) {
            Object& object = collider->object();
            if (collider->isRunning() && (layers >> object.layer() & 1u)) {
                // Nowhere is never less than itself, so misses drop out; at equal depth the
                // collider enabled earlier wins.
                if (float own = depthAt(*collider, point); own < depth) {
                    depth = own;
                    found = &object;
                }
            }
        }
        return found;
    };
    Object* seen = nearest(depthOfPicture);
    return seen ? seen : nearest(depthOfOutline);
}

} // namespace engine
