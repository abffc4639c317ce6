#pragma once

#include "engine/animation/skeletal_clip.h"
#include "game/assets/fwd.h"

#include <memory>
#include <utility>

namespace game {

// What a table sprite shows: a still picture, or a clip. It is given as a shared pointer, and a
// sprite begins anew for each other one, even if both describe the same.
struct FeatureSprite {
    enum class Type { Sprite = 0, SkeletalAnimation = 1 };
    enum class AnimationMode { PlayClipOnce = 1, PlayInfinite = 2, NoAnimation = 3 };

    explicit FeatureSprite(std::shared_ptr<const engine::Sprite> sprite)
        : sprite(std::move(sprite)) {}
    explicit FeatureSprite(SkeletalClip clip,
                           std::shared_ptr<const engine::Sprite> sprite = nullptr)
        : sprite(std::move(sprite)), skeletalAnimation(std::move(clip)),
          type(Type::SkeletalAnimation) {}

    std::shared_ptr<const engine::Sprite> sprite;
    SkeletalClip skeletalAnimation;
    Type type = Type::Sprite;
    AnimationMode mode = AnimationMode::PlayClipOnce;
};

} // namespace game
