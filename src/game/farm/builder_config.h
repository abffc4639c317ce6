#pragma once

#include "engine/animation/skeletal_clip.h"
#include "engine/drawing/sprite.h"
#include "game/farm/fwd.h"

#include <memory>

namespace game {

// The pictures of what the farm produces, found by the products' names: "Cow feed" is
// products/cow_feed, and corn grows as map/crop_corn_1 to _3. What has no picture shows nothing.
struct BuilderConfig {
    using Picture = std::shared_ptr<const Sprite>;

    static Picture icon(const BarnProduct& product);
    static Picture icon(const FarmLevelUnlockedItem& item);
    static Picture growStageSprite(const BarnProduct& crop, FieldGrowingPhase phase);

    static Picture fieldOutline();

    // An animal is named by what it gives. Its stills take the place of clips that it doesn't have.
    struct Animal {
        Picture animalHungry;
        Picture animalProducing;
        Picture animalFinished;
        Picture animalBuy;
        SkeletalClip animalHungryClip;
        SkeletalClip animalProducingClip;
        SkeletalClip animalFinishedClip;
    };
    static Animal animal(const BarnProduct& product);
};

} // namespace game
