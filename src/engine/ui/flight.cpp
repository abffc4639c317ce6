/*
 * Finds out which button a press is meant for while the object that holds it is still moving. It
 * compares what lies under the pixel now with what will lie there at the end of the flight, and
 * answers with the pixel itself unless the second is the better guess.
 */
#include "engine/ui/flight.h"

#include "engine/drawing/camera.h"
#include "engine/ui/button.h"
#include "engine/ui/collider.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_tree.h"

namespace engine {

namespace {

float fromMiddle(const Object& touched, Vec2 pixel) {
    Vec2 middle = touched.find<BoxCollider>()->box().centre();
    return distance(Camera::ofLayer(touched.layer())->worldToScreen(touched.pointToWorld(middle)),
                    pixel);
}

} // namespace

Flight::Flight(const Object& flying, Vec3 place)
    : flying_(&flying), start_(flying.localPosition()), place_(place) {}

Vec2 Flight::pixelsTo(Vec3 place) const {
    const Camera* camera = Camera::ofLayer(flying_->layer());
    const Object* space = flying_->parent();
    Vec3 there = space ? space->pointToWorld(place) : place;
    return camera ? camera->worldToScreen(there) - camera->worldToScreen(flying_->worldPosition())
                  : Vec2();
}

Aim Flight::aimAt(Vec2 pixel) const {
    Ref<Object> seen = touchedObject(pixel);
    if (!flying_) {
        return {seen, pixel};
    }
    Vec2 left = pixelsTo(place_);
    // What will be under the pixel at the end is now short of it by the way left: with 100 pixels
    // to go rightwards, a press at 500 means what is at 400.
    Vec2 now = pixel - left;
    Ref<Object> coming = touchedObject(now);
    if (!coming || coming == seen || !coming->isBelow(*flying_) || !coming->find<Button>()) {
        return {seen, pixel};
    }
    bool isOverAnother = seen && seen->isBelow(*flying_) && seen->find<TouchReceiver>();
    if (isOverAnother && fromMiddle(*seen, pixel) <= fromMiddle(*coming, now)) {
        return {seen, pixel};
    }
    Vec2 back = pixelsTo(start_);
    // Positive when place and start lie on the same side, so it is beyond its place: from 0 to 100
    // and now at 110, -10 * -110 > 0; at 60, 40 * -60 < 0.
    bool hasBeenThere = left.x * back.x + left.y * back.y > 0;
    return hasBeenThere ? Aim{coming, now} : Aim{seen, pixel, !isOverAnother};
}

} // namespace engine
