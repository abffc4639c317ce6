#pragma once

#include "engine/animation/skeletal_clip.h"
#include "engine/sound/sound_clip.h"
#include "engine/values/colour.h"
#include "game/assets/feature_sprite.h"
#include "game/assets/fwd.h"

#include <memory>
#include <string_view>
#include <vector>

namespace game {

// What a kind of layer looks and sounds like. Each kind is one row of the table in layer_looks.cpp;
// its pictures are found by its name.
struct LayerLook {
    using Shown = std::shared_ptr<const FeatureSprite>;
    using Sound = std::shared_ptr<const SoundClip>;

    // By the feature's name. Without a row a kind is seen, but doesn't sound or break.
    static const LayerLook& of(std::string_view feature);
    static std::vector<std::string_view> features(); // that have a row

    std::vector<Shown> layers; // the first shows one layer
    Sound soundRemoveLayer;
    Sound soundAddLayer;
    SkeletalClip detonateAnimation; // what flies off when a layer goes
    SkeletalClip addLayerAnimation; // what falls into place when one comes
    Colour detonateParticlesColor;
    float fruitSize = 1; // of a piece behind it, so that both can be seen
    int lift = 0;        // above other layers that are drawn at the same height

    // More layers than there are pictures look like the most; none look like nothing.
    Shown getSprite(int layer_number) const;
};

} // namespace game
