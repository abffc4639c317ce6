/*
 * Supplies the sprite, sounds and debris for the pieces of one fruit type, out of a look that the
 * constructor finds by the config's feature name. For a piece of another type each method answers
 * null, which says that this extension has nothing for it. Config and look are held by reference,
 * so both must outlive the object.
 */
#include "game/board_view/custom_fruit_animation.h"

#include "game/board_view/basic_animation.h"

namespace game {

CustomFruit_BasicAnimation::CustomFruit_BasicAnimation(const CustomFruit_Config& config)
    : config(config), look(FruitLook::of(config.featureName)) {}

TableSprite* CustomFruit_BasicAnimation::createFruit(const Shared<Fruit>& fruit, Point p,
                                                     DrawZone zone) {
    return isOwn(*fruit) ? parent->createFruitTexture(look.getFruitSprite(*fruit), p, fruit,
                                                      config.zindex, zone)
                         : nullptr;
}

std::shared_ptr<const SoundClip>
CustomFruit_BasicAnimation::getCreateFruitSound(const Fruit& fruit) const {
    return isOwn(fruit) ? look.createSound : nullptr;
}

std::shared_ptr<const SoundClip>
CustomFruit_BasicAnimation::getDetonateFruitSound(const Fruit& fruit) const {
    return isOwn(fruit) ? look.detonateSound : nullptr;
}

const Debris* CustomFruit_BasicAnimation::getDetonateFruitAnimation(const Fruit& fruit) const {
    return isOwn(fruit) ? &look.getDebris(fruit) : nullptr;
}

} // namespace game
