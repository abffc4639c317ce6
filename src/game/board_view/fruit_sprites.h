#pragma once

#include "engine/animation/skeletal_clip.h"
#include "engine/sound/sound_clip.h"
#include "game/assets/feature_sprite.h"
#include "game/assets/fwd.h"
#include "game/board_view/fwd.h"
#include "game/board_view/score_color.h"

#include <memory>
#include <string_view>
#include <vector>

namespace game {

// What the standard pieces look and sound like.
struct FruitSprites {
    using Shown = std::shared_ptr<const FeatureSprite>;
    using Sound = std::shared_ptr<const SoundClip>;

    struct FruitDef {
        int color;
        std::string_view name; // of its pictures
        Shown Normal;
        Shown bombIdle;
        Shown lineHorizontalIdle;
        Shown lineVerticalIdle;
        Shown xFourIdle;
        SkeletalClip xFourFly;
        SkeletalClip particleDetonation;
        ScoreColor score;
    };

    FruitSprites();
    static const FruitSprites& Instance();

    std::vector<FruitDef> fruitSprites;
    Shown superFruit;

    std::shared_ptr<const Sprite> ParticleBlink; // under a piece that goes
    std::shared_ptr<const Sprite> swipeSprite;   // between two pieces that change places

    SkeletalClip bombBlink;   // a jar appears
    SkeletalClip stripeBlink; // another special piece does
    SkeletalClip stripedDetonationHorizontal;
    SkeletalClip stripedDetonationVertical;
    SkeletalClip bombDetonation;
    SkeletalClip bombBombDetonation; // two jars at once
    SkeletalClip bombLineDetonationCenter;
    SkeletalClip bombLineDetonationLine;
    SkeletalClip showelBooster;
    SkeletalClip tractorBooster;

    // The rainbow piece: it winds itself up, shines, sends rays to pieces, and bursts;
    SkeletalClip superfruitRayCreate;
    SkeletalClip superfruitLoop;
    SkeletalClip superfruitRayDetonation;
    SkeletalClip superfruitDisappear;
    // and the pieces that it takes, from the ray's arrival to their end.
    SkeletalClip superfruitDetonateNormalFruitFrontStart;
    SkeletalClip superfruitDetonateNormalFruitUnder;
    SkeletalClip superfruitDetonateNormalFruitEndFront;
    SkeletalClip superfruitDetonateNormalFruitEndBack;

    std::vector<Sound> Sound_Pop; // higher with each step of a cascade
    Sound Sound_DetonateStripes;
    Sound Sound_DetonateBomb;
    Sound Sound_DetonateXFour;
    Sound Sound_DetonateSpecial_Appear;
    Sound Sound_DetonateSpecial_Ray;
    Sound Sound_DetonateSpecial_Explode;
    Sound Sound_CreateStripes;
    Sound Sound_CreateBomb;
    Sound Sound_CreateSpecial;
    Sound Sound_CreateXFour;

    // A colour without pictures gets those of the last.
    const FruitDef& getFruitColorSprites(const Fruit& fruit) const;
    Shown getFruitSpriteName(const Fruit& fruit) const;
    const ScoreColor* getFruitColor(const Fruit& fruit) const;
};

} // namespace game
