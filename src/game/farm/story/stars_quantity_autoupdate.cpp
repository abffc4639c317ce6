/*
 * Shows the current number of stars for as long as the component is enabled, by listening to the
 * task manager's signal between onEnable and onDisable.
 */
#include "game/farm/story/stars_quantity_autoupdate.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "game/farm/story/task_manager.h"

namespace game {

void StarsQuantityAutoupdate::describe(ComponentClass& c) {
    c.required("starsLabel", &StarsQuantityAutoupdate::label_);
}

void StarsQuantityAutoupdate::onEnable() {
    TaskManager::Instance().signalStarsChanged.AddListener(
        bind(this, &StarsQuantityAutoupdate::updateCount));
    // Changes made while it was disabled weren't heard, so the count is fetched once here.
    updateCount(quantity());
}

void StarsQuantityAutoupdate::onDisable() {
    TaskManager::Instance().signalStarsChanged.RemoveListener(
        bind(this, &StarsQuantityAutoupdate::updateCount));
}

int StarsQuantityAutoupdate::quantity() const { return TaskManager::Instance().stars(); }

} // namespace game
