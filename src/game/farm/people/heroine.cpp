/*
 * Greets the player, keeps the heroine idle during dialogs, and hides the parked bicycle while she
 * rides. init has to come before welcome and the first update, which use hero and map unchecked.
 * The dialog signals only switch her idleness; the ride is read from her current clip at each
 * update.
 */
#include "game/farm/people/heroine.h"

#include "engine/objects/object.h"
#include "engine/values/process_value.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/story/main_dialog_viewer.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/story/tasks_action_viewer.h"
#include "game/farm/world/ser_group.h"

#include <string_view>
#include <utility>

namespace game {

namespace {

constexpr std::string_view BicycleGroup = "loc2-fair-bicycle";
ProcessValue<bool> isWelcomeMade;

} // namespace

void Heroine::leaveOutWelcome() { *isWelcomeMade = true; }

void Heroine::init(Hero3D& hero, WorldRenderer& map) {
    hero_ = &hero;
    map_ = &map;
}

void Heroine::onStart() {
    if (TasksActionViewer* viewer = TasksActionViewer::Instance()) {
        MainDialogViewer& dialogs = *viewer->mainDialogViewer;
        dialogs.signalOnDialogStarted.AddListener(bind(this, &Heroine::onDialogStarted));
        dialogs.signalOnDialogFinished.AddListener(bind(this, &Heroine::onDialogFinished));
    }
}

void Heroine::welcome() {
    // Tests and sets the flag in one step, so a second call does nothing, nor does one after
    // leaveOutWelcome.
    if (!std::exchange(*isWelcomeMade, true)) {
        hero_->resetActions();
        hero_->walkContorller().rotateToFaceCamera();
        bool isFirstDay = TaskManager::Instance().getCurrentDayId() <= 1;
        hero_->runHeroActionByName(isFirstDay ? "WelcomeDay1" : "Welcome", nullptr,
                                   [](Hero3D::Result) {});
    }
}

void Heroine::onDialogStarted() { hero_->setShouldBeIdle(true); }

void Heroine::onDialogFinished() { hero_->setShouldBeIdle(false); }

void Heroine::onUpdate() {
    // The prefix also covers coloured ones such as "bicycling_white".
    bool isRiding = hero_->clip().starts_with("bicycling");
    if (!isRiding) {
        parkBicycle();
    } else if (SerGroup* group = parkedBicycle_ ? nullptr : map_->getStateGroup(BicycleGroup)) {
        // Remembered so that the same object is shown again, and no further lookup is made during
        // the ride.
        parkedBicycle_ = group->groupTransform;
        parkedBicycle_->setActive(false);
    }
}

void Heroine::parkBicycle() {
    if (parkedBicycle_) {
        parkedBicycle_->setActive(true);
        parkedBicycle_ = nullptr;
    }
}

} // namespace game
