#include "game/level/level_descriptor.h"

#include "game/assets/resource_holder.h"
#include "game/player/level_manager.h"

#include <utility>

namespace game {

LevelDescriptor::LevelDescriptor(std::shared_ptr<LevelInfo> level, std::string background)
    : levelInfo_(std::move(level)), background_(std::move(background)),
      resourceHolder_(std::make_shared<ResourceHolder>()) {
    if (!background_.empty()) {
        resourceHolder_->addFile(background_);
    }
}

bool LevelDescriptor::isHard() const {
    return canBeHard() && LevelManager::isHardLevel(getDisplayedLevelId());
}

LoadingTaskPtr LevelDescriptor::getGroundLoadingTask() const {
    return resourceHolder_->isLoaded() ? LoadingTaskSimple::createEmpty()
                                       : resourceHolder_->getLoadTask();
}

void LevelDescriptor::loadGroundSync() const { resourceHolder_->loadSync(); }

std::shared_ptr<const Sprite> LevelDescriptor::getLevelBackground() const {
    return resourceHolder_->getTexture(background_);
}

} // namespace game
