#pragma once

#include "engine/animation/skeletal_clip.h"
#include "engine/sound/sound_clip.h"
#include "engine/values/ordered_map.h"
#include "game/assets/feature_sprite.h"
#include "game/fwd.h"

#include <memory>
#include <string_view>
#include <vector>

namespace game {

// What a feature's piece looks and sounds like. Each kind is one row of the table in
// fruit_looks.cpp; its pictures are found by its name.
struct FruitLook {
    using Shown = std::shared_ptr<const FeatureSprite>;
    using Sound = std::shared_ptr<const SoundClip>;

    // By the feature's name.
    static const FruitLook& of(std::string_view feature);
    static std::vector<std::string_view> features(); // that have a row

    OrderedMap<int, Shown> fruitSprites; // by colour
    Shown usual;                         // of any other colour, or without one
    Sound createSound;
    Sound detonateSound;
    SkeletalClip detonationAnimation;

    const Shown& getFruitSprite(const Fruit& fruit) const;
};

} // namespace game
