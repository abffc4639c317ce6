#include "game/farm/story/stars_quantity_autoupdate.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "game/farm/story/task_manager.h"

#include <algorithm>
#include <string>

namespace game {

void StarsQuantityAutoupdate::describe(ComponentClass& c) {
    c.required("starsLabel", &StarsQuantityAutoupdate::starsLabel_);
}

void StarsQuantityAutoupdate::onEnable() {
    TaskManager::Instance().signalStarsChanged.AddListener(
        bind(this, &StarsQuantityAutoupdate::updateCount));
    updateCount(TaskManager::Instance().stars());
}

void StarsQuantityAutoupdate::onDisable() {
    TaskManager::Instance().signalStarsChanged.RemoveListener(
        bind(this, &StarsQuantityAutoupdate::updateCount));
}

void StarsQuantityAutoupdate::enableAnimationMode() {
    updateCount(TaskManager::Instance().stars());
    ++animationModeRequests_;
}

void StarsQuantityAutoupdate::disableAnimationMode() {
    animationModeRequests_ = std::max(0, animationModeRequests_ - 1);
    updateCount(TaskManager::Instance().stars());
}

void StarsQuantityAutoupdate::updateCount(int count) {
    if (animationModeRequests_ == 0) {
        show(count);
    }
}

void StarsQuantityAutoupdate::show(int count) {
    starsCount_ = count;
    starsLabel_->setText(std::to_string(count));
}

} // namespace game
