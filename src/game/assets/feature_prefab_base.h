#pragma once

#include "engine/animation/skeletal_clip.h"
#include "engine/objects/component.h"
#include "game/fwd.h"

#include <vector>

namespace game {

// Base of the components that hold the pictures, clips and sounds of a board feature.
class FeaturePrefabBase : public Component {
public:
    // What the board prepares before a level begins.
    virtual std::vector<SkeletalClip> getClips() const { return {}; }
};

} // namespace game
