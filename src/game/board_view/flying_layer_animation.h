#pragma once

#include "game/board_view/layers_animation.h"
#include "match3/features/flying.h"

namespace game {

// A creature that sits on pieces. Its layer goes from one cell and comes to another by records of
// their own; what is seen in between is shown here.
class FlyingLayer_BasicAnimation final : public Layers_BasicAnimationExtension {
public:
    explicit FlyingLayer_BasicAnimation(const FlyingLayerFeature& kind);
    void registerStateListeners(StateRouter& router) override;

private:
    void flyAim(const StateChange& change);

    const FlyingLayerFeature& kind;
};

} // namespace game
