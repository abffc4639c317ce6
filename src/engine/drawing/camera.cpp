#include "engine/drawing/camera.h"

#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/values/process_value.h"

#include <algorithm>
#include <vector>

namespace engine {

namespace {

ProcessValue<std::vector<Camera*>> cameras;
ProcessValue<Screen> theScreen;

} // namespace

Screen& screen() { return *theScreen; }

void Camera::describe(ComponentClass& c) {
    c.optional("orthographicSize", &Camera::orthographicSize);
    c.optional("layers", &Camera::layers);
    c.optional("order", &Camera::order);
}

void Camera::onEnable() { cameras->push_back(this); }

void Camera::onDisable() { std::erase(*cameras, this); }

const std::vector<Camera*>& Camera::all() {
    std::sort(cameras->begin(), cameras->end(), [](const Camera* a, const Camera* b) {
        return a->order != b->order ? a->order < b->order : a->object().id() < b->object().id();
    });
    return *cameras;
}

Camera* Camera::ofLayer(int layer) {
    const std::vector<Camera*>& drawing = all();
    auto found =
        std::find_if(drawing.rbegin(), drawing.rend(), [=](Camera* c) { return c->sees(layer); });
    return found == drawing.rend() ? nullptr : *found;
}

float Camera::pixelsPerUnit() const { return screen().size.y / 2 / orthographicSize; }

Affine2 Camera::toScreen() const {
    float scale = pixelsPerUnit();
    Vec2 middle = screen().size / 2;
    return {{scale, 0}, {0, scale}, middle - object().worldPosition().xy() * scale};
}

Affine2 Camera::toWindow() const {
    return Affine2({1, 0}, {0, -1}, {0, screen().size.y}) * toScreen();
}

Vec3 Camera::screenToWorld(Vec2 pixel, float z) const {
    return {(pixel - toScreen().origin) / pixelsPerUnit(), z};
}

Vec2 placeOver(const Object& seen, const Object& space) {
    const Camera* from = Camera::ofLayer(seen.layer());
    const Camera* to = Camera::ofLayer(space.layer());
    Vec3 place = seen.worldPosition();
    if (from && to && from != to) {
        place = to->screenToWorld(from->worldToScreen(place));
    }
    return space.pointToLocal(place).xy();
}

} // namespace engine
