#include "game/farm/growth/farm_level_manager.h"

#include "game/farm/builder_manager.h"
#include "game/farm/growth/builder_farm_level_up_action.h"
#include "game/farm/growth/experience_manager.h"
#include "game/farm/rules_manager.h"
#include "game/farm/story/opening_tasks.h"
#include "game/farm/story/task_manager.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"

#include <algorithm>

namespace game {

namespace {

const FarmLevelBenefit* benefitOf(int level) { return rules().getFarmLevelInfo(level); }

} // namespace

void FarmLevelManager::init() {
    Api::Instance().signalPlayerUpdated.AddListener(
        [](const Player& player) { Instance().onPlayerUpdated(player); });
    onPlayerUpdated(Api::Instance().currentPlayer());
}

void FarmLevelManager::onPlayerUpdated(const Player& player) {
    if (farmLevel_ != player.builder.farmLevel) {
        farmLevel_ = player.builder.farmLevel;
        signalOnFarmLevelChanged.Invoke(farmLevel_);
    }
}

FarmLevelInfo FarmLevelManager::getNextLevelExperience() const {
    const FarmLevelBenefit* present = benefitOf(farmLevel_);
    const FarmLevelBenefit* next = benefitOf(farmLevel_ + 1);
    // The first level counts from 0, whatever its entry says.
    int from = present && farmLevel_ >= 2 ? present->experience : 0;
    int gained = std::max(ExperienceManager::Instance().experienceQuantity() - from, 0);
    if (!next) {
        return {.currentLevelExperience = gained};
    }
    int span = next->experience - from;
    return {true, std::min(gained, span), span};
}

bool FarmLevelManager::isTimeToLevelUp() const {
    FarmLevelInfo progress = getNextLevelExperience();
    return progress.hasNextLevel && progress.currentLevelExperience >= progress.nextLevelExperience;
}

bool FarmLevelManager::performLevelUp() {
    int before = farmLevel_;
    for (int reached = before; isTimeToLevelUp() && farmLevel_ == reached; ++reached) {
        BuilderFarmLevelUpAction rise;
        rise.level = farmLevel_ + 1;
        rise.crystals = benefitOf(rise.level)->crystals;
        ApiPendingActions::Instance().addAction(std::move(rise));
    }
    return farmLevel_ > before;
}

FarmLevelNextLevelInfo FarmLevelManager::getNextLevelInfo() const {
    int next = farmLevel_ + 1;
    const FarmLevelBenefit* benefit = benefitOf(next);
    return {next, benefit ? benefit->crystals : 0,
            BuilderManager::Instance().getUnlockedOnLevel(next)};
}

bool FarmLevelManager::isBuilderUnlocked() const {
    return TaskManager::Instance().isTaskDone(OpeningTask::Fields) && rules().isUsable();
}

} // namespace game
