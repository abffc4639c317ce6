#pragma once

#include "engine/animation/skeletal_clip.h"
#include "engine/drawing/sprite.h"
#include "engine/sound/sound_clip.h"
#include "game/fwd.h"

#include <memory>

namespace game {

// What the rules of every level look and sound like: swaps, falls, scores and the end of a level.
struct CoreShuffleMatch3Prefab {
    using Sound = std::shared_ptr<const SoundClip>;

    static const CoreShuffleMatch3Prefab& Instance();

    Sound Sound_FallHit = findSound("fall");
    Sound Sound_SwipeIn = findSound("swap");
    Sound Sound_SwipeOut = findSound("swap_back");
    SkeletalClip coinsRotation = findClip("coin:spin");
    std::shared_ptr<const Sprite> ShuffleTitle;
    Sound Sound_Shuffle = findSound("shuffle");
    SkeletalClip beamOfLight = findClip("beam:fly"); // a move that is left turns into a piece
    SkeletalClip beamOfLightDetonation = findClip("beam:land");
    Sound beamCreated = findSound("beam");
    SkeletalClip tableDirection = findClip("gravity:run"); // points up

    CoreShuffleMatch3Prefab();
};

} // namespace game
