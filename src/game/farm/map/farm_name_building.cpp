#include "game/farm/map/farm_name_building.h"

#include "engine/objects/affine.h"
#include "engine/ui/label.h"
#include "framework/texts/translation.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/world/isometric.h"
#include "game/player/api.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/messages/change_player_name_pop_up.h"

namespace game {

namespace {

constexpr float BoardHeight = 0.22f; // over the middle of the sign's box
constexpr float UnitsPerLetterPixel = 0.01f;

} // namespace

// The name is a part of the sign, just before its board.
void FarmNameBuilding::onInit() {
    if (!farmNameLabel_) {
        farmNameLabel_ = &worldRenderer().farmNamePrefab.create<Label>(&object());
        farmNameLabel_->setMarkup(false); // another player may have written it
        Affine alongTheSign{Isometric::IsoToScreen({1, 0, 0}),
                            Isometric::IsoToScreen({0, 1, 0}),
                            Isometric::IsoToScreen({0, 0, 1}),
                            {}};
        Vec2 board = Isometric::IsoToScreen({0, BoardHeight, 0}).xy();
        Object& text = farmNameLabel_->object();
        text.setLocalRotation(alongTheSign.angles());
        text.setLocalScale({UnitsPerLetterPixel, UnitsPerLetterPixel, 1});
        text.setLocalPosition({board.x, board.y, -0.001f});
    }
    updateFarmName(Api::Instance().currentPlayer());
}

void FarmNameBuilding::onEnable() {
    Api::Instance().signalPlayerUpdated.AddListener(bind(this, &FarmNameBuilding::updateFarmName));
    updateFarmName(Api::Instance().currentPlayer());
}

void FarmNameBuilding::onDisable() {
    Api::Instance().signalPlayerUpdated.RemoveListener(
        bind(this, &FarmNameBuilding::updateFarmName));
}

void FarmNameBuilding::updateFarmName(const Player&) {
    if (farmNameLabel_) {
        const std::string& name = worldRenderer().worldState().getPlayerInfo().farmName;
        farmNameLabel_->setText(name.empty() ? Translation::_(DefaultName) : name);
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
