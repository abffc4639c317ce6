#include "match3/board/core/core_aims.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/timeline/core_states.h"

#include <algorithm>
#include <cstdlib>

namespace match3 {

AimList* Core_Aims::tasks() const { return core->game_status->tasks; }

void Core_Aims::startGame() {
    aimDelays.assign(static_cast<std::size_t>(tasks()->maxActive), 0);
    // Three cells beside the board, at two thirds of its height as the player sees it.
    const Table& table = *algorithm->table;
    arrive_point = Point(table.direction_backModifier(Point(-3, table.height * 65 / 100)));
}

void Core_Aims::onAimIsCollected(int delay, FigureDetonation* info, Point p, int taskType,
                                 int taskTag) {
    updateAim(delay, info, p, taskType, taskTag, -1, true);
    if (!core->solver.isSolverStatisticsMode && tasks()->areCollected()) {
        signalCollectedAllAimsCalculated.Invoke();
    }
}

void Core_Aims::onAimIsCreated(int delay, FigureDetonation* info, Point p, int taskType,
                               int taskTag) {
    updateAim(delay, info, p, taskType, taskTag, 1, false);
}

void Core_Aims::updateAim(int delay, FigureDetonation* info, Point p, int taskType, int taskTag,
                          int diff, bool animated) {
    if (core->gameRunner.mainLevelFinished) {
        return;
    }
    // Items of aims that aren't shown yet don't count. But in the opening none is shown, and what it
    // clears may be missing for good.
    AimList& list = *tasks();
    bool opening = !list.multitask && !aim_created;
    const auto& counted = list.multitask ? list.aimParts
                          : opening      ? list.pendingAims
                                         : list.activeAims;
    auto aim = std::find_if(counted.begin(), counted.end(), [&](const Shared<AimPart>& part) {
        return part->taskType == taskType && !part->isFinished() &&
               (taskTag == 0 || part->taskTag == taskTag);
    });
    if (aim == counted.end()) {
        return;
    }
    int change = list.multitask ? (*aim)->scoreModeMultiplier : diff;
    core->game_status->changeTaskQuantity((*aim)->partId, change, false);
    if (opening) {
        return; // the aim enters with what is left, and there is no slot yet to fly to
    }
    info->addAnimationAction(
        p, StateChange::create(CoreStates::AimCollect, p, getFlyDuration(p), delay, 0,
                               make<AimTaskCollected>(*aim, change, animated), false));
}

int Core_Aims::getFlyDuration(Point p) const {
    int distance = std::max(std::abs(arrive_point.x - p.x), std::abs(arrive_point.y - p.y));
    return FlyDuration_Base + distance * FlyDuration_OneY;
}

// A slot's next aim enters when the finished one has left; both follow 150 ms after those of the
// slot before.
void Core_Aims::hookBeforeAnimationStart(int delay) {
    std::fill(aimDelays.begin(), aimDelays.end(), delay);
    delay_creation = 0;
    delay_destruction = 0;

    AimList& list = *tasks();
    if (!list.multitask) {
        for (int slot : list.getFinishedSlotsIds()) {
            hideAim(slot);
        }
    } else if (list.isFinished()) {
        hideAim(0);
    }
    if (!list.multitask || !aim_created) {
        for (int slot : list.getEmptySlotsIds()) {
            showNextAim(slot);
        }
    }
    aim_created = true;
}

void Core_Aims::hideAim(int slot) {
    tasks()->removeFromSlot(slot);
    planAim(slot, CoreStates::AimHide, AimDisappearTime, delay_destruction, nullptr);
}

void Core_Aims::showNextAim(int slot) {
    if (Shared<AimPart> aim = tasks()->assignNextPartIntoSlot(slot)) {
        planAim(slot, CoreStates::AimShow, AimAppearTime, delay_creation, std::move(aim));
    }
}

void Core_Aims::planAim(int slot, int state, int duration, int& planned, Shared<AimPart> aim) {
    int& free = aimDelays[static_cast<std::size_t>(slot)];
    free += planned++ * AimDelay;
    algorithm->taskPlanner.addTasksWithDelayAsLastTimeframe(
        free, {StateChange::createNoPoint(state, duration, 0, 0,
                                          make<AimsTaskInfo>(slot, std::move(aim)), true)});
    free += duration;
}

List<int> Core_Aims::getActiveFruitColorsAims() const {
    const AimList& list = *tasks();
    List<int> colours;
    for (const auto& aim : list.multitask ? list.aimParts : list.activeAims) {
        if (aim->taskTag != 0 &&
            std::find(colours.begin(), colours.end(), aim->taskTag) == colours.end()) {
            colours.push_back(aim->taskTag);
        }
    }
    return colours;
}

bool Core_Aims::hasAimWithType(int taskType) const {
    const AimList& list = *tasks();
    const auto& shown = list.multitask ? list.aimParts : list.activeAims;
    return std::any_of(shown.begin(), shown.end(),
                       [&](const auto& aim) { return aim->taskType == taskType; });
}

} // namespace match3
