#include "game/hub/lesson_stage.h"

#include "game/farm/map/world_renderer.h"
#include "game/farm/people/world_heros_controller.h"
#include "game/hub/choose_level_scene.h"

#include <utility>

namespace game {

LessonStage::LessonStage(ChooseLevelScene& hub, Look look) : hub_(&hub), blockGUI_(hub.object()) {
    hub.clearForLesson(true);
    WorldRenderer& map = *hub.worldRenderer;
    map.heroesController().hideAllHeroes();
    map.noLevelUp = true;
    map.input->setTemporaryZoomLevel(look.zoomLevel);
    map.input->tutorialAllowClick = std::move(look.isClickAllowed);
}

LessonStage::~LessonStage() {
    if (!hub_ || !hub_->worldRenderer || !hub_->worldRenderer->input) {
        return; // they went in the middle of it
    }
    WorldRenderer& map = *hub_->worldRenderer;
    map.setActiveBuilding(nullptr, BuildingUIType::None);
    map.noLevelUp = false;
    map.input->tutorialAllowClick = nullptr;
    map.heroesController().showAllHeroes();
    map.input->removeTemporaryZoomLevel();
    hub_->clearForLesson(false);
}

} // namespace game
