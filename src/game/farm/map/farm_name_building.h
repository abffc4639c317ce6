#pragma once

#include "game/farm/map/building_base.h"
#include "game/player/fwd.h"

namespace game {

// The sign with the farm's name, which the player may change.
class FarmNameBuilding final : public BuildingBase {
public:
    static constexpr const char* DefaultName = "Tillowmere";

    bool onClick() override;

private:
    void onInit() override;
    void onEnable() override;
    void onDisable() override;
    void updateFarmName(const Player&);

    Ref<Label> farmNameLabel_;
};

} // namespace game
