#pragma once

#include "game/farm/map/producing_building.h"

namespace game {

// The mill on the map, whose sails turn while it works. Its `id` is that of the factory in the rules.
class FactoryBuilding final : public ProducingBuilding {
public:
    bool onClick() override;

private:
    void refresh() override;
    const BarnProduct* readyProduct() const override;
};

} // namespace game
