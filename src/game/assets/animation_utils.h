#pragma once

#include "engine/scenes/template.h"
#include "engine/values/vector.h"
#include "framework/signals/callbacks.h"
#include "game/assets/table_sprite.h"

#include <memory>

namespace game {

// Puts table sprites below a parent. The template's top object has a TableSprite with its node.
struct AnimationUtils {
    static TableObject createSpriteObjectOptimized(std::shared_ptr<const Sprite> sprite,
                                                   Object& parent, const Template& prefab,
                                                   int depth);
    static TableObject createAnimationObjectOptimized(SkeletalClip clip, Object& parent,
                                                      const Template& prefab, int depth);
    static TableObject createBasicOptimized(std::shared_ptr<const FeatureSprite> shown,
                                            Object& parent, const Template& prefab, int depth);

    // Only a sprite that shows a clip plays this one. The callback comes at its end, and so never
    // for one that goes on and on.
    static void playAnimation(TableSprite& sprite, Vec2 position, int width, int height,
                              bool isInfiniteMode, const SkeletalClip& clip, CallbackVoid callback);
};

} // namespace game
