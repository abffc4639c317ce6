#pragma once

#include "game/farm/map/building_base.h"

namespace game {

// An animal house on the map. Its `id` is that of the house in the rules.
class AnimalHouseBuilding final : public BuildingBase {
public:
    bool onClick() override;
};

} // namespace game
