#pragma once

#include "engine/sound/sound_clip.h"
#include "engine/values/ordered_map.h"
#include "game/assets/feature_sprite.h"
#include "game/assets/fwd.h"
#include "game/board_view/animation_extension.h"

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

    struct Coloured {
        Shown fruit;
        Debris debris;
    };
    OrderedMap<int, Coloured> colours; // of those that look like a vegetable
    Coloured usual;                    // all others
    Sound createSound;
    Sound detonateSound;

    const Shown& getFruitSprite(const Fruit& fruit) const { return lookOf(fruit).fruit; }
    const Debris& getDebris(const Fruit& fruit) const { return lookOf(fruit).debris; }

private:
    const Coloured& lookOf(const Fruit& fruit) const;
};

} // namespace game
