// Which building of a drawn map is selected, and what the player can do with it.

#include "engine/objects/object.h"
#include "engine/values/enum_names.h"
#include "engine/values/log.h"
#include "game/farm/buildings.h"
#include "game/farm/growth/farm_level_up_route.h"
#include "game/farm/map/building_base.h"
#include "game/farm/map/building_ui_panel.h"
#include "game/farm/map/world_renderer.h"
#include "game/scenes/game_scene.h"

#include <fmt/format.h>

#include <utility>

namespace game {

void WorldRenderer::setActiveBuilding(BuildingBase* building, BuildingUIType type) {
    if (activeBuilding_.get() != building) {
        if (Ref<BuildingBase> before = std::exchange(activeBuilding_, building)) {
            before->setBuildingSelection(false);
        }
        if (building) {
            building->setBuildingSelection(true);
        }
    }
    bool isWanted = building && type != BuildingUIType::None;
    if (isWanted && activeBuildingUI_ && activeBuildingUI_->getType() == type) {
        activeBuildingUI_->refresh();
        return;
    }
    Ref<BuildingUI> before = std::exchange(activeBuildingUI_, nullptr);
    if (before) {
        before->hide();
    }
    if (isWanted) {
        activeBuildingUI_ = createBuildingUI(type);
    }
    // A widget that couldn't be made must not leave the rest of the screen hidden.
    if (static_cast<bool>(before) != static_cast<bool>(activeBuildingUI_)) {
        signalHideSceneUI.Invoke(static_cast<bool>(activeBuildingUI_));
    }
    if (activeBuildingUI_) {
        activeBuildingUI_->show();
    } else if (GameScene* scene = GameScene::activeScene(); before && scene && !noLevelUp) {
        FarmLevelUpRoute::route(*scene, [] {});
    }
}

BuildingUI* WorldRenderer::createBuildingUI(BuildingUIType type) {
    if (!builderUiRoot) {
        logWarning("builderUiRoot is missing");
        return nullptr;
    }
    Template layout = findBuildingWidget(type);
    if (!layout) {
        logWarning(fmt::format("No template is selected for UI of type {}", enumName(type)));
        return nullptr;
    }
    Object& made = layout.create(&builderUiRoot->object());
    auto* widget = made.find<BuildingUI>();
    if (!widget) {
        logWarning(fmt::format("The widget is missing in UI of type {}", enumName(type)));
        made.destroy();
        return nullptr;
    }
    widget->worldRenderer = this;
    widget->parentPanel = builderUiRoot;
    widget->setDepth(builderUiRoot->depth() + 1);
    return widget;
}

} // namespace game
