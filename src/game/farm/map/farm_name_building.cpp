#include "game/farm/map/farm_name_building.h"

#include "engine/objects/affine.h"
#include "engine/ui/label.h"
#include "framework/services/translation.h"
#include "game/farm/farm_level_manager.h"
#include "game/farm/map/isometric.h"
#include "game/farm/map/world_renderer.h"
#include "game/player/api.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/messages/change_player_name_pop_up.h"

namespace game {

namespace {

constexpr float BoardHeight = 0.22f; // over the middle of the sign's box

} // namespace

// Only what stands below the map's interface is drawn as a text, so the label follows the sign from there.
void FarmNameBuilding::onInit() {
    if (!farmNameLabel_) {
        farmNameLabel_ =
            &worldRenderer().farmNamePrefab.create<Label>(worldRenderer().worldUIRoot.get());
        farmNameLabel_->setMarkup(false); // another player may have written it
        Affine alongTheSign{Isometric::IsoToScreen({1, 0, 0}),
                            Isometric::IsoToScreen({0, 1, 0}),
                            Isometric::IsoToScreen({0, 0, 1}),
                            {}};
        farmNameLabel_->object().setLocalRotation(alongTheSign.angles());
    }
    placeLabel();
    updateFarmName(Api::Instance().currentPlayer());
}

void FarmNameBuilding::onEnable() {
    Api::Instance().signalPlayerUpdated.AddListener(bind(this, &FarmNameBuilding::updateFarmName));
    if (farmNameLabel_) {
        farmNameLabel_->object().setActive(true);
        updateFarmName(Api::Instance().currentPlayer());
    }
}

void FarmNameBuilding::onDisable() {
    Api::Instance().signalPlayerUpdated.RemoveListener(
        bind(this, &FarmNameBuilding::updateFarmName));
    if (farmNameLabel_) {
        farmNameLabel_->object().setActive(false);
    }
}

void FarmNameBuilding::updateFarmName(Player&) {
    if (farmNameLabel_) {
        const std::string& name = worldRenderer().worldState().getPlayerInfo().farmName;
        farmNameLabel_->setText(name.empty() ? Translation::_(DefaultName) : name);
    }
}

// The sign bounces under a tap.
void FarmNameBuilding::placeLabel() {
    if (farmNameLabel_) {
        Vec3 board = object().pointToWorld(Isometric::IsoToScreen({0, BoardHeight, 0}));
        farmNameLabel_->object().setWorldPosition({board.x, board.y, 0});
        farmNameLabel_->object().setLocalScale(object().localScale());
    }
}

bool FarmNameBuilding::onClick() {
    GameScene* scene = GameScene::activeScene();
    if (scene && FarmLevelManager::Instance().isBuilderUnlocked()) {
        ChangePlayerNamePopUp::createPopUp(*scene, ChangePlayerNamePopUp::Mode::ChangeFarmName);
    }
    return false;
}

} // namespace game
