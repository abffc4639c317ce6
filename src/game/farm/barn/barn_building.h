#pragma once

#include "game/farm/map/building_base.h"

namespace game {

// The barn on the map.
class BarnBuilding final : public BuildingBase {
public:
    bool onClick() override;
};

} // namespace game
