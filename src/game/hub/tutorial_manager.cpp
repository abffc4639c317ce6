#include "game/hub/tutorial_manager.h"

#include "engine/frame/clock.h"
#include "engine/frame/task.h"
#include "engine/values/process_value.h"
#include "framework/time/each_second.h"
#include "game/analytics/first_session.h"
#include "game/farm/builder_tutorials.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/people/world_heros_controller.h"
#include "game/farm/story/dialog_file.h"
#include "game/farm/story/main_dialog_viewer.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/world/world_holder.h"
#include "game/hub/choose_level_scene.h"
#include "game/level/level_scene.h"
#include "game/level/main_level_info_extra.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/scenes/block_gui.h"
#include "game/scenes/loading_scene.h"
#include "game/scenes/messages/change_player_name_pop_up.h"

#include <cmath>
#include <numbers>

namespace game {

namespace {

// After these the heroine asks how the player and his dog are called.
constexpr int nicknameTask = 3;
constexpr int petNameTask = 7;

ProcessValue<SignalVoid> taskFinished;

Task<> becomesVisible(Ref<ChooseLevelScene> scene) {
    while (scene && !scene->isFullyVisible()) {
        co_await nextFrame();
    }
}

// Without a life or a question: he is only to see what it is about.
void openFirstLevel() {
    FirstSession::logFirstSessionStep(FirstSessionEvent::Level1_StartLoading);
    LevelScene::openScene(
        {.level = std::make_shared<MainLevelInfoExtra>(LevelManager::Instance().getLevelById(1),
                                                       LevelAssistanceType::None)});
}

Task<> askForNickname(GameScene& scene) {
    Task<bool> naming =
        ChangePlayerNamePopUp::createPopUp(scene, ChangePlayerNamePopUp::Mode::ChangeNickname);
    co_await naming;
    FirstSession::logFirstSessionStep(FirstSessionEvent::Task2_NicknameReady);
}

bool isTimeForArrows() {
    return LevelManager::Instance().playerNextLevel() < GameStory::ShowArrowOverNextLevelIcon;
}

} // namespace

bool TutorialManager::isFirstLaunch() { return LevelManager::Instance().playerNextLevel() == 1; }

// From the gate to the yard, as whoever comes sees it.
Task<> TutorialManager::welcome(ChooseLevelScene& scene) {
    constexpr float duration = 3;
    BlockGUI blocked(scene.object());
    scene.hideDisplay();
    IsoInput& camera = *scene.worldRenderer->input;
    Vec2 yard = camera.getCameraPosition();
    if (const SerObject* gate = scene.worldRenderer->getIsoById("gate")) {
        Vec2 way = yard - gate->screenPosition().xy();
        camera.setCameraPosition(yard - way, false);
        Task<> opening = becomesVisible(&scene);
        co_await opening;
        for (float time = 0; time < duration; time += gameClock().frameTime()) {
            float left = (1 + std::cos(time / duration * std::numbers::pi_v<float>)) / 2;
            camera.setCameraPosition(yard - way * left, false);
            co_await nextFrame();
        }
    }
    blocked.unblockGUI();
    showDialog(scene, "welcome-intro", openFirstLevel);
}

bool TutorialManager::redirectOnLevelWin(int levelId) {
    if (levelId != 1) {
        return false;
    }
    FirstSession::logFirstSessionStep(FirstSessionEvent::Level1_Win);
    LoadingScene::executeLoadingTaskInteractive(ChooseLevelScene::getLoadingTask());
    return true;
}

void TutorialManager::showDialog(ChooseLevelScene& scene, std::string_view dialogId,
                                 CallbackVoid callback) {
    const SerDialog* dialog = WorldHolder::Instance().dialogs().getDialog(dialogId);
    if (!dialog) {
        callback();
        return;
    }
    FirstSession::logFirstSessionStep(FirstSessionEvent::InitialDialog_DialogStart);
    Claim rest = WorldHerosController::turnOff();
    EachSecond::onNextFrame([viewer = scene.dialogViewer, dialog, callback, rest] {
        if (viewer) {
            viewer->startDialog(*dialog, [callback, rest](bool) {
                FirstSession::logFirstSessionStep(FirstSessionEvent::InitialDialog_DialogFinished);
                callback();
            });
        }
    });
}

bool TutorialManager::isTimeToShowPlayArrow() {
    return isTimeForArrows() && TaskManager::Instance().stars() == 0;
}

bool TutorialManager::isTimeToShowTasksArrow() {
    return isTimeForArrows() && TaskManager::Instance().stars() > 0;
}

void TutorialManager::onTaskFinished(const SerTask& task) {
    if (task.taskId == nicknameTask) {
        askForNickname(*GameScene::activeScene());
    } else if (task.taskId == petNameTask) {
        ChangePlayerNamePopUp::createPopUp(*GameScene::activeScene(),
                                           ChangePlayerNamePopUp::Mode::ChangePetName);
    } else if (!BuilderTutorials::startTaskTutorial(task)) {
        signalOnTaskFinished().Invoke();
    }
}

SignalVoid& TutorialManager::signalOnTaskFinished() { return *taskFinished; }

} // namespace game
