/*
 * Keeps the display of farm level and experience current while it is enabled. Both managers'
 * signals lead to the same refresh, which ignores the number it is sent and reads everything anew
 * from FarmLevelManager.
 */
#include "game/farm/growth/farm_level_autoupdate.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/progress_bar.h"
#include "framework/texts/time_format.h"
#include "game/farm/growth/experience_manager.h"
#include "game/farm/growth/farm_level_manager.h"

#include <string>

namespace game {

void FarmLevelAutoupdate::describe(ComponentClass& c) {
    c.required("holder", &FarmLevelAutoupdate::holder_);
    c.required("farmLevelLabel", &FarmLevelAutoupdate::farmLevelLabel_);
    c.required("experienceLabel", &FarmLevelAutoupdate::experienceLabel_);
    c.required("progress", &FarmLevelAutoupdate::progress_);
}

void FarmLevelAutoupdate::onEnable() {
    Delegate<int> listener = bind(this, &FarmLevelAutoupdate::refresh);
    FarmLevelManager::Instance().signalOnFarmLevelChanged.AddListener(listener);
    ExperienceManager::Instance().signalOnExperienceUpdated.AddListener(listener);
    // Changes made while it was disabled were not heard, so it catches up at once.
    refresh(0);
}

void FarmLevelAutoupdate::onDisable() {
    // Bound to the same object and method as in onEnable, which is how the signals find the
    // listener to remove.
    Delegate<int> listener = bind(this, &FarmLevelAutoupdate::refresh);
    FarmLevelManager::Instance().signalOnFarmLevelChanged.RemoveListener(listener);
    ExperienceManager::Instance().signalOnExperienceUpdated.RemoveListener(listener);
}

void FarmLevelAutoupdate::refresh(int) {
    const FarmLevelManager& farm = FarmLevelManager::Instance();
    holder_->setActive(farm.isBuilderUnlocked());
    farmLevelLabel_->setText(NumbersFormat::formatLongNumber(farm.farmLevel()));
    FarmLevelInfo info = farm.getNextLevelExperience();
    std::string experience = NumbersFormat::formatLongNumber(info.currentLevelExperience);
    // With 150 of 600 gathered it reads "150/600"; at the last level there is no goal, and the
    // experience stands alone.
    experienceLabel_->setText(info.hasNextLevel
                                  ? experience + "/" +
                                        NumbersFormat::formatLongNumber(info.nextLevelExperience)
                                  : experience);
    // Also keeps a goal of 0 out of the division. 150 of 600 fills a quarter of the bar; without a
    // next level it is full.
    bool isOnItsWay = info.hasNextLevel && info.nextLevelExperience > 0;
    progress_->setValue(isOnItsWay ? static_cast<float>(info.currentLevelExperience) /
                                         static_cast<float>(info.nextLevelExperience)
                                   : 1);
}

} // namespace game
