#include "game/farm/growth/experience_fly_animation.h"

#include "engine/drawing/camera.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/device/sound_manager.h"
#include "framework/texts/time_format.h"
#include "framework/tweens/tween_manager.h"

#include <utility>

namespace game {

void ExperienceLabel::describe(ComponentClass& c) {
    c.required("label", &ExperienceLabel::label);
    c.optional("prefix", &ExperienceLabel::prefix);
}

void ExperienceLabel::setExperience(int quantity) {
    label->setText(prefix + NumbersFormat::formatLongNumber(quantity));
}

void CrystalsFlyingLabel::describe(ComponentClass& c) {
    c.required("label", &CrystalsFlyingLabel::label);
    c.optional("prefix", &CrystalsFlyingLabel::prefix);
    c.required("soundCrystalsFly", &CrystalsFlyingLabel::soundCrystalsFly);
}

void CrystalsFlyingLabel::setCrystals(int quantity) {
    label->setText(prefix + NumbersFormat::formatLongNumber(quantity));
    SoundManager::playEffectOnce(soundCrystalsFly, 1500);
}

void ExperienceFlyAnimation::describe(ComponentClass& c) {
    c.required("prefabExperienceLabel", &ExperienceFlyAnimation::prefabExperienceLabel_);
    c.required("prefabFlyingIcon", &ExperienceFlyAnimation::prefabFlyingIcon_);
    c.required("prefabCrystalsLabel", &ExperienceFlyAnimation::prefabCrystalsLabel_);
    c.required("tween", &ExperienceFlyAnimation::tween_);
    c.required("experienceFlyTo", &ExperienceFlyAnimation::experienceFlyTo_);
    c.optional("productFlyTo", &ExperienceFlyAnimation::productFlyTo_);
    c.optional("crystalsFlyTo", &ExperienceFlyAnimation::crystalsFlyTo_);
}

void ExperienceFlyAnimation::fly(const Object& from, int experience, int crystals, Icon product,
                                 CallbackVoid callback) {
    constexpr float pause = 0.3f;
    float delay = 0;
    float last = 0;
    if (experience > 0) {
        last = flyExperience(0, experience, from);
        delay = pause;
    }
    if (product) {
        last = flyProduct(delay, std::move(product), from);
        delay += pause;
    }
    if (crystals > 0) {
        last = flyCrystals(delay, crystals, from);
    }
    if (callback) {
        tween_->delayTime(delay + last, std::move(callback));
    }
}

float ExperienceFlyAnimation::flyExperience(float delay, int quantity, const Object& from) {
    Object& flying = create(prefabExperienceLabel_, from);
    flying.find<ExperienceLabel>()->setExperience(quantity);
    return startFlying(flying, experienceFlyTo_, delay);
}

float ExperienceFlyAnimation::flyCrystals(float delay, int quantity, const Object& from) {
    Object& flying = create(prefabCrystalsLabel_, from);
    flying.find<CrystalsFlyingLabel>()->setCrystals(quantity);
    return startFlying(flying, crystalsFlyTo_ ? crystalsFlyTo_ : experienceFlyTo_, delay);
}

float ExperienceFlyAnimation::flyProduct(float delay, Icon product, const Object& from) {
    Object& flying = create(prefabFlyingIcon_, from);
    flying.find<SpriteWidget>()->setSprite(std::move(product));
    return startFlying(flying, productFlyTo_ ? productFlyTo_ : experienceFlyTo_, delay);
}

Object& ExperienceFlyAnimation::create(const Template& prefab, const Object& from) const {
    Object& zone = *experienceFlyTo_->parent();
    Object& flying = prefab.create(&zone);
    flying.setLocalPosition(placeOver(from, zone));
    return flying;
}

float ExperienceFlyAnimation::startFlying(Object& flying, const Ref<Object>& to, float delay) {
    constexpr float growSeconds = 0.2f;
    constexpr float speed = 900;
    Vec2 end = placeOver(*to, *flying.parent());
    float seconds = (end - flying.localPosition().xy()).length() / speed;
    flying.setLocalScale({0, 0, 1});
    tween_->runAction(&flying.findOrAdd<UTweenable>(), DelayTime(delay)
                                                           ->then(ScaleTo(growSeconds, 1))
                                                           ->then(MoveTo(seconds, end))
                                                           ->then(RemoveFromParent()));
    return seconds + growSeconds;
}

} // namespace game
