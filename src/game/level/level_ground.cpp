#include "game/level/level_ground.h"

#include "engine/objects/object.h"
#include "game/assets/resource_holder.h"
#include "game/scenes/widgets/full_screen_background.h"

namespace game {

LoadingTaskPtr LevelGround::getLoadTask(const ILevelInfoExtra& level) {
    if (!level.levelInfo() || !level.levelInfo()->background) {
        return nullptr;
    }
    file_ = *level.levelInfo()->background;
    picture_ = std::make_shared<ResourceHolder>();
    picture_->addFile(file_);
    return picture_->getLoadTask();
}

void LevelGround::showIn(const GameScene& scene) const {
    if (picture_) {
        scene.object().findInChildren<FullScreenBackground>()->setBackground(
            picture_->getTexture(file_));
    }
}

} // namespace game
