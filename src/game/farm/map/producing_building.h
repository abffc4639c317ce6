#pragma once

#include "game/farm/map/building_base.h"

namespace game {

// A house in which something is made. Once it is ready, a bubble above shows it, so that the player needn't
// open each house to know.
class ProducingBuilding : public BuildingBase {
protected:
    void onEnable() override;
    void onDisable() override;
    virtual void refresh(); // each second

private:
    virtual const BarnProduct* readyProduct() const = 0; // null for none
    void createBubble();

    Ref<Object> bubble_;
};

} // namespace game
