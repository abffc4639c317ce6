#pragma once

#include "game/farm/map/producing_building.h"

namespace game {

// An animal house on the map. Its `id` is that of the house in the rules.
class AnimalHouseBuilding final : public ProducingBuilding {
public:
    bool onClick() override;

private:
    const BarnProduct* readyProduct() const override;
};

} // namespace game
