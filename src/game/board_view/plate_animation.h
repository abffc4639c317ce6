#pragma once

#include "game/board_view/animation_extension.h"
#include "match3/features/plate.h"

namespace game {

// A turntable under four cells, and the pieces that go with it.
class Plate_BasicAnimation final : public AnimationExtension {
public:
    explicit Plate_BasicAnimation(const PlateLayers& kind) : kind(kind) {}
    void registerStateListeners(StateRouter& router) override;

private:
    void onAction(const StateChange& change);
    void moveFruit(const StateChange& change);
    void rotatePlate(const StateChange& change);

    const PlateLayers& kind;
};

} // namespace game
