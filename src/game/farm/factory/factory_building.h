#pragma once

#include "game/farm/map/building_base.h"

namespace game {

// The mill on the map. Its `id` is that of the factory in the rules.
class FactoryBuilding final : public BuildingBase {
public:
    bool onClick() override;
};

} // namespace game
