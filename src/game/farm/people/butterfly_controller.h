#pragma once

#include "engine/objects/component.h"
#include "game/farm/fwd.h"
#include "game/farm/map/iso_transform.h"

namespace game {

// A butterfly on the farm. It flies from flower to flower, and sits on each for a while.
class ButterflyController final : public Component {
public:
    // Of a colour chosen by chance, on that flower.
    static ButterflyController& create(Object& map, const SerObject& spot);

    const SerObject* occupiedSpot() const { return spot_; }
    // Nothing happens while it flies or rests.
    void takeDirection(const SerObject& spot);

private:
    enum class State { FlyingToDestination, Resting, ReadyToGetDirection };

    void onUpdate() override;
    void fly(float seconds);
    void flutter(float speed);

    State state_ = State::ReadyToGetDirection;
    const SerObject* spot_ = nullptr; // of the map on which it flies
    Ref<IsoTransform3D> place_;
    float angle_ = 0; // of its way, which the picture only shows as left or right
    float targetHeight_ = 0;
    float restTime_ = 0;
};

} // namespace game
