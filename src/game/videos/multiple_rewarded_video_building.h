#pragma once

#include "game/farm/map/building_base.h"

namespace game {

// The cart with the small screen, which stands on the farm for as long as there is something to see.
class MultipleRewardedVideoBuilding final : public BuildingBase {
public:
    static void describe(ComponentClass& /*c*/) {}
    bool onClick() override;

private:
    void onInit() override;
};

} // namespace game
