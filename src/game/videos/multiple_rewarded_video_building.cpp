#include "game/videos/multiple_rewarded_video_building.h"

#include "game/farm/map/world_renderer.h"
#include "game/farm/world/world_state_info.h"
#include "game/hub/choose_level_scene.h"
#include "game/videos/multiple_rewarded_video_manager.h"
#include "game/videos/multiple_rewarded_video_route.h"

namespace game {

void MultipleRewardedVideoBuilding::onInit() {
    object().setActive(worldRenderer().worldState().isCurrentPlayerMode() &&
                       MultipleRewardedVideoManager::isFeatureAvailable());
}

bool MultipleRewardedVideoBuilding::onClick() {
    auto* hub = dynamic_cast<ChooseLevelScene*>(GameScene::activeScene());
    if (hub) {
        MultipleRewardedVideoRoute::startRoute(*hub, [] {});
    }
    return hub != nullptr;
}

} // namespace game
