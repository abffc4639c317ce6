#pragma once

#include "game/farm/map/building_base.h"

namespace game {

// The notice board on the map.
class OrdersBuilding final : public BuildingBase {
public:
    bool onClick() override;
};

} // namespace game
