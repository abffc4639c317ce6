#include "game/farm/map/night.h"

#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "engine/values/random.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/iso_transform.h"
#include "game/farm/map/map_config.h"
#include "game/farm/map/world_renderer.h"

#include <algorithm>

namespace game {

namespace {

// Over all that stands on the map.
constexpr int veilOrder = 1000;
constexpr int lightOrder = veilOrder + 1;

constexpr float nightfall = 0.6f; // in seconds

std::shared_ptr<const Sprite> lightOf(const std::string& picture) {
    return picture.empty() ? nullptr : MapConfig::mapSprite("night_" + picture);
}

bool canShine(const SerObject& thing) {
    return lightOf(thing.getCurrentSpriteName()) ||
           (thing.states && std::ranges::any_of(*thing.states, [](const SerSpriteState& state) {
                return lightOf(state.stateTexture) != nullptr;
            }));
}

} // namespace

void Night::fall(WorldRenderer& map) {
    if (isNow()) {
        return;
    }
    auto& night = Object::create("night", &map.object()).add<Night>();
    night.camera_ = map.input;
    night.veil_ = &Object::create("veil", &night.object()).add<SpriteRenderer>();
    night.veil_->sprite = MapConfig::mapSprite("night");
    night.veil_->sortingOrder = veilOrder;
    night.veil_->colour.a = 0;
    night.findLights(*map.world()->root);
    night.scatterFireflies();
}

bool Night::isNow() {
    auto* night = Object::findAnywhere<Night>();
    return night && !night->isEnding_;
}

void Night::end() {
    if (auto* night = Object::findAnywhere<Night>()) {
        night->isEnding_ = true;
    }
}

void Night::findLights(const SerGroup& group) {
    for (const auto& thing : group.childObjects) {
        if (thing->objectTransform && canShine(*thing)) {
            Object& light = Object::create("light", &thing->objectTransform->object());
            auto& picture = light.add<SpriteRenderer>();
            picture.sortingOrder = lightOrder;
            picture.flipX = thing->flipX;
            lights_.push_back({thing.get(), "", &picture});
        }
    }
    for (const auto& child : group.childGroups) {
        findLights(*child);
    }
}

void Night::scatterFireflies() {
    constexpr int count = 9;
    SkeletalClip blinking(findFigure("firefly"), "blink");
    Box seen = camera_->getCameraSize();
    for (int i = 0; i < count && blinking.isValid(); ++i) {
        Object& firefly = Object::create("firefly", &object());
        auto& clip = firefly.add<ClipRenderer>();
        clip.sortingOrder = lightOrder;
        clip.speed = globalRandom().range(0.7f, 1.2f); // none blinks with another
        clip.setClip(blinking);
        clip.playLooped();
        Vec2 place = seen.at({globalRandom().value(), globalRandom().value()});
        firefly.setWorldPosition({place.x, place.y, 0});
        fireflies_.emplace_back(&clip);
    }
}

void Night::onUpdate() {
    float step = gameClock().frameTime() / nightfall;
    alpha_ = std::clamp(alpha_ + (isEnding_ ? -step : step), 0.0f, 1.0f);
    if (isEnding_ && alpha_ == 0) {
        for (const Light& light : lights_) {
            if (light.picture) {
                light.picture->object().destroy();
            }
        }
        object().destroy();
        return;
    }
    Box seen = camera_->getCameraSize();
    Vec2 size = veil_->size();
    veil_->colour.a = alpha_;
    veil_->object().setWorldPosition({seen.centre().x, seen.centre().y, 0});
    if (size.x > 0 && size.y > 0) {
        constexpr float beyond = 1.1f; // while the camera moves
        veil_->object().setLocalScale(
            {seen.width() / size.x * beyond, seen.height() / size.y * beyond, 1});
    }
    for (const Ref<ClipRenderer>& firefly : fireflies_) {
        firefly->colour.a = alpha_;
    }
    for (Light& light : lights_) {
        if (!light.picture) {
            continue;
        }
        if (const std::string& now = light.thing->getCurrentSpriteName(); now != light.shown) {
            light.shown = now;
            light.picture->sprite = lightOf(now);
        }
        light.picture->colour.a = alpha_;
    }
}

} // namespace game
