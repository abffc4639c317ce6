#include "game/farm/map/see_through.h"

#include "engine/drawing/renderer.h"
#include "framework/tweens/tween_manager.h"
#include "game/farm/map/iso_transform.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/world/isometric.h"
#include "game/farm/world/ser_world.h"

#include <algorithm>

namespace game {

namespace {

// The ground that it stands on, as the screen shows it.
Box footprintOf(const SerObject& thing) {
    Box ground = Box::around(Isometric::IsoToScreen(thing.foot()).xy(), {});
    for (float x : {-0.5f, 0.5f}) {
        for (float z : {-0.5f, 0.5f}) {
            Vec3 corner = thing.foot() + Vec3{x * thing.size.x, 0, z * thing.size.z};
            ground = ground.joinedWith(Box::around(Isometric::IsoToScreen(corner).xy(), {}));
        }
    }
    return ground;
}

bool covers(const IsoTransform& cover, const SerObject& thing) {
    constexpr float much = 0.25f;
    const auto* picture = cover.object().find<SpriteRenderer>();
    Vec3 place = cover.object().worldPosition();
    if (!picture || !picture->sprite || !thing.objectTransform ||
        place.z >= thing.objectTransform->object().worldPosition().z) {
        return false;
    }
    Box seen = footprintOf(thing);
    Box covered = seen.within(Box::around(place.xy(), picture->size()));
    return std::max(covered.width(), 0.0f) * std::max(covered.height(), 0.0f) >
           much * seen.width() * seen.height();
}

void addObjects(const SerGroup& group, std::vector<const SerObject*>& to) {
    for (const auto& thing : group.childObjects) {
        to.push_back(thing.get());
    }
    for (const auto& child : group.childGroups) {
        addObjects(*child, to);
    }
}

} // namespace

SeeThrough::SeeThrough(const SerGroup& group) : tween_(group.world().worldRenderer->tween) {
    fadeWhatCovers(group, *group.world().root);
}

SeeThrough::~SeeThrough() {
    for (const Ref<IsoTransform>& thing : faded_) {
        fade(thing, 1);
    }
}

void SeeThrough::fadeWhatCovers(const SerGroup& group, const SerGroup& among) {
    if (&among == &group) {
        return;
    }
    std::vector<const SerObject*> things;
    addObjects(group, things);
    for (const auto& cover : among.childObjects) {
        if (cover->objectTransform && cover->objectTransform->object().isActiveInTree() &&
            std::ranges::any_of(things, [&](const SerObject* thing) {
                return covers(*cover->objectTransform, *thing);
            })) {
            faded_.push_back(cover->objectTransform);
            fade(faded_.back(), 0.3f);
        }
    }
    for (const auto& child : among.childGroups) {
        fadeWhatCovers(group, *child);
    }
}

void SeeThrough::fade(const Ref<IsoTransform>& thing, float alpha) const {
    if (thing && tween_) {
        tween_->runAction(&thing->tweenNode(), FadeToSprite(0.3f, alpha));
    }
}

} // namespace game
