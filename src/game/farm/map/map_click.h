#pragma once

#include "engine/objects/component.h"
#include "game/farm/fwd.h"
#include "game/farm/world/ser_object.h"

#include <functional>

namespace game {

class BuildingBase;

// Answers a tap on something of the map: it bounces, sounds, scatters leaves, and whoever is near may
// come to use it.
class ClickAction final : public Component {
public:
    using CustomActionHandler = std::function<void(SerObject&, ClickActionCategory)>;

    SerObject* myObj = nullptr; // goes together with the map
    Ref<BuildingBase> building;
    CustomActionHandler clickHandler;

    // Whether a building took the tap.
    bool onClick();

private:
    void onWake() override;
    void performDefaultAnimation();
    void scatterParticles();
};

} // namespace game
