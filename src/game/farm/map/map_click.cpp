#include "game/farm/map/map_click.h"

#include "engine/drawing/renderer.h"
#include "engine/objects/object.h"
#include "engine/values/log.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/tween_manager.h"
#include "game/farm/map/building_base.h"
#include "game/farm/map/iso_transform.h"
#include "game/farm/map/map_config.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/world/ser_world.h"

namespace game {

void ClickAction::onWake() {
    auto* place = object().find<IsoTransform>();
    place->signalOnClick = [this] { return onClick(); };
    if (place->colliderType == ColliderType::NoCollider) {
        logError("Has Collider is false at " + object().name());
    }
}

bool ClickAction::onClick() {
    if (myObj->isBlack || myObj->isHiding) {
        return false;
    }
    const SerObject::ClickAction& action = *myObj->clickAction;
    if (action.defaultAnimationAction) {
        performDefaultAnimation();
    }
    SoundManager::playEffect(MapConfig::clickSound(action.clickSound));
    scatterParticles();
    if (clickHandler && action.customAnimationAction != ClickActionCategory::None) {
        clickHandler(*myObj, action.customAnimationAction);
    }
    return building && building->onClick();
}

void ClickAction::performDefaultAnimation() {
    myObj->stopAnimations(true);
    UTweenable& node = myObj->objectTransform->tweenNode();
    UTweenManager& tween = *myObj->parent->world().worldRenderer->tween;
    Vec2 place = node.getPosition();
    Vec2 lowered = place - Vec2{0, object().find<SpriteRenderer>()->size().y * 0.065f};
    tween.runAction(&node, ScaleTo(0.15f, Vec2{1, 0.85f})->then(ScaleTo(0.15f, 1)));
    tween.runAction(&node, MoveTo(0.15f, lowered)->then(MoveTo(0.15f, place)));
}

void ClickAction::scatterParticles() {
    if (Template particles = MapConfig::particleSystem(myObj->clickAction->clickParticleSystem)) {
        particles.create(&object()).setLocalPosition({0, 0, -0.5f});
    }
}

} // namespace game
