#pragma once

#include "engine/values/ref.h"
#include "game/farm/fwd.h"

#include <vector>

namespace game {

class IsoTransform;

// What stands before a group of the map lets it shine through, for as long as this lives: nobody chooses
// flower beds behind a tree.
class SeeThrough {
public:
    explicit SeeThrough(const SerGroup& group);
    ~SeeThrough();
    SeeThrough(const SeeThrough&) = delete;
    SeeThrough& operator=(const SeeThrough&) = delete;

private:
    void fadeWhatCovers(const SerGroup& group, const SerGroup& among);
    void fade(const Ref<IsoTransform>& thing, float alpha) const;

    Ref<UTweenManager> tween_;
    std::vector<Ref<IsoTransform>> faded_;
};

} // namespace game
