/*
 * Ties finished tasks to chains of lessons and runs a chain as a coroutine over the hub scene.
 * startTaskTutorial() finds the chain in a table and launches teachChain(), which awaits one
 * lesson after another and stops at the first that returns false. Whether or not the player
 * followed to the end, the hub is then asked to show its routes again.
 */
#include "game/farm/builder_tutorials.h"

#include "engine/frame/task.h"
#include "game/analytics/first_session.h"
#include "game/farm/animals/animal_house_lessons.h"
#include "game/farm/barn/barn_lesson.h"
#include "game/farm/factory/factory_lessons.h"
#include "game/farm/fields/field_lessons.h"
#include "game/farm/fields/fields_manager.h"
#include "game/farm/orders/orders_lesson.h"
#include "game/farm/story/opening_tasks.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/hub/choose_level_scene.h"
#include "game/hub/play_button.h"
#include "game/social/friends_lesson.h"

#include <algorithm>
#include <vector>

namespace game {

namespace {

// The lessons run in the order of the vector. They share one signature, so a chain can grow
// without a change to teachChain().
struct Chain {
    int taskId;
    std::vector<Task<bool> (*)(ChooseLevelScene&)> lessons;
    // The step of a new player who has done them all.
    const FirstSessionEvent::Info* passed = nullptr;
};

// The table is built at the first call and lives until the program ends. teachChain() relies on
// this, as it holds a reference to a chain while it is suspended.
const std::vector<Chain>& chains() {
    static const std::vector<Chain> all{
        {OpeningTask::Fields,
         {FieldLessons::plant, FieldLessons::speedUp, FieldLessons::gather, sellFirstCrop},
         &FirstSessionEvent::FarmBuilder_FinishGrowTutorial},
        {OpeningTask::Orders, {sendFirstOrder}, &FirstSessionEvent::FarmBuilder_OrdersTutorial},
        {OpeningTask::Friends, {showFriends}},
        {OpeningTask::Mill, {FactoryLessons::showMill}},
        {OpeningTask::Cowshed, {AnimalHouseLessons::showCowshed}},
    };
    return all;
}

// What a lesson lets ripen faster does so until all of them are over, however they end.
struct SpeedUpEnds {
    ~SpeedUpEnds() { FieldsManager::Instance().tutorialCancelAllFieldsSpeedUp(); }
};

Task<> teachChain(ChooseLevelScene& hub, const Chain& chain) {
    // Being a local of the coroutine, it is destroyed after the last statement below, and also if
    // the coroutine is destroyed while it waits for a lesson. It stands in every chain, even in
    // those without field lessons.
    SpeedUpEnds atLast;
    bool goesOn = true;
    for (auto lesson : chain.lessons) {
        Task<bool> learning = lesson(hub);
        goesOn = co_await learning;
        if (!goesOn) {
            break;
        }
    }
    // If the second of four lessons returns false, the loop ends with goesOn false and no step is
    // logged. Chains without a step leave `passed` null.
    if (goesOn && chain.passed) {
        FirstSession::logFirstSessionStep(*chain.passed);
    }
    // The callback can run after the scene is gone, so it carries a Ref and tests it instead of
    // keeping the plain reference.
    hub.showInGameRoutes([hub = Ref<ChooseLevelScene>(&hub)] {
        if (hub && !hub->isBusy()) {
            hub->playButton->showArrow(); // the way back to the levels
        }
    });
}

} // namespace

bool BuilderTutorials::startTaskTutorial(const SerTask& finished) {
    auto chain = std::ranges::find(chains(), finished.taskId, &Chain::taskId);
    // The cast gives null both when there is no active scene and when it is another kind of scene.
    auto* hub = dynamic_cast<ChooseLevelScene*>(GameScene::activeScene());
    bool isBeingBuilt = TaskManager::Instance().getTaskTimer(finished).has_value();
    if (chain == chains().end() || !hub || isBeingBuilt) {
        return false;
    }
    // The chain is not awaited, so true means that it was launched, not that its lessons are over.
    teachChain(*hub, *chain);
    return true;
}

} // namespace game
