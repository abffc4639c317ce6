#pragma once

#include "engine/values/random.h"
#include "game/board_view/layers_animation.h"

namespace game {

// A pot in which a spoon turns without end, each from another angle.
class ChocolateMaker_BasicAnimationExtension final : public Layers_BasicAnimationExtension {
public:
    using Layers_BasicAnimationExtension::Layers_BasicAnimationExtension;

private:
    void onLayerCreated(TableSprite& pot, Vec2 place) override;

    SeededRandom random_{1}; // of its own: what is only seen must not change the game's chance
};

} // namespace game
