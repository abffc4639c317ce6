#include "game/assets/animation_utils.h"

#include "engine/animation/clip_view.h"

#include <utility>

namespace game {

TableObject AnimationUtils::createSpriteObjectOptimized(std::shared_ptr<const Sprite> sprite,
                                                        Object& parent, const Template& prefab,
                                                        int depth) {
    return createBasicOptimized(std::make_shared<FeatureSprite>(std::move(sprite)), parent, prefab,
                                depth);
}

TableObject AnimationUtils::createAnimationObjectOptimized(SkeletalClip clip, Object& parent,
                                                           const Template& prefab, int depth) {
    return createBasicOptimized(std::make_shared<FeatureSprite>(std::move(clip)), parent, prefab,
                                depth);
}

TableObject AnimationUtils::createBasicOptimized(std::shared_ptr<const FeatureSprite> shown,
                                                 Object& parent, const Template& prefab,
                                                 int depth) {
    TableSprite& sprite = prefab.create<TableSprite>(&parent);
    sprite.setSpriteName(std::move(shown));
    sprite.setDepth(depth);
    return {sprite.node, &sprite};
}

void AnimationUtils::playAnimation(TableSprite& sprite, Vec2 position, int width, int height,
                                   bool isInfiniteMode, const SkeletalClip& clip,
                                   CallbackVoid callback) {
    sprite.setWidth(width);
    sprite.setHeight(height);
    sprite.object().setLocalPosition({position, 0});
    ClipWidget* player = sprite.getClipRenderer();
    if (!sprite.spriteName() || !player) {
        return;
    }
    if (isInfiniteMode) {
        player->setClip(clip);
        player->playLooped();
    } else if (clip.isValid()) {
        player->setClip(clip);
        player->playOnce(std::move(callback));
    }
}

} // namespace game
