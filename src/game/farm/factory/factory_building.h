#pragma once

#include "game/farm/map/building_base.h"

namespace game {

// The mill on the map, whose sails turn while it works. Its `id` is that of the factory in the rules.
class FactoryBuilding final : public BuildingBase {
public:
    bool onClick() override;

private:
    void onEnable() override;
    void onDisable() override;
    void refresh();
};

} // namespace game
