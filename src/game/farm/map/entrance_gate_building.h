#pragma once

#include "game/farm/map/building_base.h"

namespace game {

// The gate that the delivery car opens. It slides along its fence.
class EntranceGateBuilding final : public BuildingBase {
public:
    void openEntranceGate() { slideTo(1); }
    void closeEntranceGate() { slideTo(0); }

private:
    void onInit() override;
    void slideTo(float share);

    Ref<IsoTransform> gate_;
    float share_ = 0;
};

} // namespace game
