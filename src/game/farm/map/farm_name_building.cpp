#include "game/farm/map/farm_name_building.h"

#include "engine/ui/label.h"
#include "framework/services/translation.h"
#include "game/farm/map/isometric.h"
#include "game/farm/map/world_renderer.h"
#include "game/player/api.h"

namespace game {

void FarmNameBuilding::onInit() {
    farmNameLabel_ = &worldRenderer().farmNamePrefab.create<Label>(&object());
    updateFarmName(Api::Instance().currentPlayer());
}

void FarmNameBuilding::onEnable() {
    Api::Instance().signalPlayerUpdated.AddListener(bind(this, &FarmNameBuilding::updateFarmName));
}

void FarmNameBuilding::onDisable() {
    Api::Instance().signalPlayerUpdated.RemoveListener(
        bind(this, &FarmNameBuilding::updateFarmName));
}

void FarmNameBuilding::updateFarmName(Player&) {
    if (farmNameLabel_) {
        const std::string& name = worldRenderer().worldState().getPlayerInfo().farmName;
        farmNameLabel_->setMarkup(false); // another player may have written it
        farmNameLabel_->setText(name.empty() ? Translation::_(DefaultName) : name);
    }
}

bool FarmNameBuilding::onClick() { return false; }

} // namespace game
