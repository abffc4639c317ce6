#pragma once

#include "engine/frame/task.h"
#include "game/farm/map/building_base.h"

namespace game {

class ChooseLevelScene;

// The nest on the farm, which is there for as long as somebody grows in it.
class GrowUpEventBuilding final : public BuildingBase {
public:
    static void describe(ComponentClass& /*c*/) {}

    void refresh();
    bool onClick() override;

private:
    void onInit() override { refresh(); }
    static Task<> show(ChooseLevelScene& hub);
};

} // namespace game
