#include "game/scenes/game_scene.h"

#include "engine/drawing/atlas.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/sprite_preparation.h"
#include "engine/frame/clock.h"
#include "engine/input/input.h"
#include "engine/scenes/scene.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/loading/loading_task_list.h"
#include "framework/loading/loading_timer.h"
#include "game/player/api_pending_actions.h"
#include "game/scenes/black_overlay.h"
#include "game/scenes/every_scene_loading.h"
#include "game/scenes/loading_overlay.h"
#include "game/scenes/pop_up.h"
#include "game/scenes/toast_viewer.h"

#include <algorithm>
#include <cmath>
#include <exception>
#include <utility>

namespace game {

namespace {

constexpr float fadeOutSeconds = 0.2f;

ProcessValue<PendingLayer> pendingScene;
ProcessValue<Ref<GameScene>> newestScene;
ProcessValue<int> depthCounter{[] { return 10; }};
ProcessValue<Claim> change;

void updateTouches() {
    const GameScene* newest = newestScene->get();
    bool isChanging = pendingScene->expected() || (newest && !newest->isFullyVisible());
    *change = isChanging ? uiTouches().pause() : nullptr;
}

// Builds the scene beside the present one, which goes on being drawn.
Task<> loadLayout(std::string sceneName, CallbackPercents percents) {
    std::shared_ptr<SceneLoad> load = loadScene(sceneName, true);
    for (float before = -1, now = load->progress(); now < 0.9f; now = load->progress()) {
        percents(static_cast<int>(std::lround(now / 0.9f * 100)));
        if (now == std::exchange(before, now)) { // a file is still being read
            co_await nextFrame();
        } else {
            co_await LoadingTimer::makeAPause();
        }
    }
    load->allowActivation();
    while (!load->isDone()) {
        co_await nextFrame();
    }
}

Task<> loadPendingScene(std::string sceneName, const ComponentClass* type,
                        Delegate<ISceneLayer&> woken, CallbackPercents percents) {
    PendingLayer::Ticket ticket = pendingScene->reserve({type, std::move(woken), {}, {}});
    if (!ticket) {
        logError("Can't load scene " + sceneName + ". Other scene is loading");
        co_return;
    }
    updateTouches();
    try {
        Task<> loading = loadLayout(sceneName, std::move(percents));
        co_await loading;
    } catch (...) {
        logFailure(std::current_exception());
    }
    if (pendingScene->giveUp(ticket)) {
        logError("Scene " + sceneName + " hasn't opened");
    }
    updateTouches();
}

// Below the old scene the new one is drawn already, with more of its pictures in each frame. What lies
// out of sight is made meanwhile and later.
Task<> waitForPictures() {
    if (!areSpritesPreparedAhead()) {
        co_return; // nobody looks
    }
    constexpr int patience = 600; // a slow computer draws for seconds at its very first start
    for (int frame = 0; frame < 2 || (wasPictureMissing() && frame < patience); ++frame) {
        packMoreInThisFrame();
        co_await nextFrame();
    }
}

// The first that leaves is the scene itself.
Task<> fade(std::vector<Ref<Panel>> leaving, Ref<Panel> appearing) {
    for (float passed = 0; leaving.front() && passed < fadeOutSeconds;
         passed += gameClock().frameTime()) {
        for (const Ref<Panel>& panel : leaving) {
            if (panel) {
                panel->setAlpha(1 - passed / fadeOutSeconds);
            }
        }
        if (appearing && appearing->alpha() < 1) {
            appearing->setAlpha(passed / fadeOutSeconds);
        }
        co_await nextFrame();
    }
    if (appearing) {
        appearing->setAlpha(1);
    }
}

} // namespace

GameScene* GameScene::activeScene() { return newestScene->get(); }

int GameScene::NextDepth() { return *depthCounter += 5; }
int GameScene::TopDepth() { return *depthCounter + 100; }
int GameScene::TopMostDepth() { return *depthCounter + 1000; }

void GameScene::showToast(const std::string& text) {
    if (toastViewer) {
        toastViewer->showToast(text);
    } else {
        logError("The scene should have ToastViewer to be able to display toasts");
    }
}

bool GameScene::isBusy() const {
    return PopUp::isOneOnItsWay() ||
           std::ranges::any_of(popUps_, [](const Ref<PopUp>& popUp) { return !!popUp; });
}
bool GameScene::isDarkened() const {
    return std::ranges::any_of(popUps_, [](const Ref<PopUp>& popUp) {
        return popUp && popUp->blackOverlay && popUp->blackOverlay->targetAlpha > 0;
    });
}
void GameScene::registerPopUp(PopUp& popUp) { popUps_.push_back(&popUp); }
void GameScene::unregisterPopUp(PopUp& popUp) {
    std::erase(popUps_, Ref<PopUp>(&popUp));
    std::erase_if(closingPopUps_, [](const Ref<PopUp>& closing) { return !closing; });
    closingPopUps_.push_back(&popUp);
}

std::vector<Ref<PopUp>> GameScene::popUpsInSight() const {
    std::vector<Ref<PopUp>> all = popUps_;
    all.insert(all.end(), closingPopUps_.begin(), closingPopUps_.end());
    return all;
}

void GameScene::onUpdate() {
    bool isListening = uiTouches().isEnabled() && !(loading && loading->isShown());
    if (input().backKey().down && isListening && !goBack()) {
        onBack();
    }
}

bool GameScene::goBack() {
    std::erase_if(popUps_, [](const Ref<PopUp>& popUp) { return !popUp; });
    if (popUps_.empty()) {
        return PopUp::isOneOnItsWay();
    }
    Ref<PopUp>(popUps_.back())->closeFromBeside();
    return true;
}

LoadingTaskPtr GameScene::openSceneTask(std::string sceneName, const ComponentClass* type,
                                        Delegate<ISceneLayer&> initScene,
                                        CallbackVoid finalCallback) {
    auto opened = std::make_shared<Ref<GameScene>>();
    Delegate<ISceneLayer&> woken = [opened, initScene](ISceneLayer& layer) {
        auto& scene = static_cast<GameScene&>(layer);
        *opened = &scene;
        initScene(scene);
        scene.onAwake();
    };
    auto list = std::make_shared<LoadingTaskList>();
    list->addTask(
        LoadingTaskCoroutineSimple::create([sceneName, type, woken](CallbackPercents percents) {
            return loadPendingScene(sceneName, type, woken, percents);
        }),
        30);
    list->addTask(std::make_shared<LoadingTaskDelayed>([opened] {
                      return *opened ? (*opened)->getFinishLoadingTask()
                                     : LoadingTaskSimple::createEmpty();
                  }),
                  63);
    list->addTask(ApiPendingActions::createForseSaveLoadingTask(), 1);
    list->addTask(LoadingTaskSimple::createSync([opened, finalCallback] {
                      if (*opened && finalCallback) {
                          finalCallback();
                      }
                  }),
                  1);
    list->addTask(EverySceneLoading::getEverySceneLoadingTask(sceneName), 5);
    return list;
}

void GameScene::onWake() {
    if (!pendingScene->expected() && !activeScene()) {
        return;
    }
    PendingLayer::Ticket expected = pendingScene->expected();
    if (!pendingScene->arrive(*this)) {
        logError((expected ? "Scene of wrong type created: " : "Scene without parent: ") +
                 object().name());
        object().destroy();
        return;
    }
    previousScene_ = std::exchange(*newestScene, this);
    if (previousScene_) {
        previousScene_->isActive_ = false;
        previousScene_->leaveWidgetsTo(*this);
    }
    loading = object().findInChildren<LoadingOverlay>(Search::All);
    toastViewer = object().findInChildren<ToastViewer>(Search::All);
    expected->opened(*this);
    takeNextDepth();
    movePanelsTo(0);
}

// The newer scene's camera draws the widgets of both, or the player would see them twice. What else
// this scene shows, like the farm, lies below them all; so that it doesn't vanish before its widgets,
// the newer scene appears over it as they go.
void GameScene::leaveWidgetsTo(const GameScene& newer) {
    for (Camera* camera : object().findAllInChildren<Camera>()) {
        if (camera->sees(newer.object().layer())) {
            camera->setEnabled(false);
        } else if (auto* panel = newer.object().find<Panel>()) {
            panel->setAlpha(0);
        }
    }
}

LoadingTaskPtr GameScene::getFinishLoadingTask() {
    auto list = std::make_shared<LoadingTaskList>();
    LoadingTaskPtr before = getBeforeStartLoadingTask();
    list->addTask(before ? before : LoadingTaskSimple::createEmpty(), 90);
    list->addTask(
        LoadingTaskCoroutineSimple::create([scene = Ref<GameScene>(this)] { return show(scene); }),
        10);
    return list;
}

// It may be replaced meanwhile by a still newer scene. Then whoever waits for it goes on, too.
Task<> GameScene::show(Ref<GameScene> scene) {
    if (!scene) {
        co_return;
    }
    scene->onStartBeforeVisible();
    scene->onSetSceneDepth(0);
    Task<> pictures = waitForPictures();
    co_await pictures;
    if (!scene) {
        co_return;
    }
    keepAtlasSmall(); // what is seen is packed anew in this frame: nobody plays just now
    if (Ref<GameScene> previous = scene->previousScene_) {
        std::vector<Ref<Panel>> leaving{previous->object().find<Panel>()};
        for (const Ref<PopUp>& popUp : previous->popUpsInSight()) {
            leaving.emplace_back(popUp ? popUp->object().find<Panel>() : nullptr);
        }
        Task<> fading = fade(std::move(leaving), scene->object().find<Panel>());
        co_await fading;
        if (previous) {
            previous->leave();
        }
        co_await nextFrame();
        forgetUnseenSprites();
    } else {
        co_await LoadingTimer::makeAPause();
    }
    if (scene) {
        scene->movePanelsTo(scene->myDepth());
        scene->onSetSceneDepth(scene->myDepth());
        scene->isFullyVisible_ = true;
        updateTouches();
        scene->onStartFullyVisible();
    }
}

void GameScene::leave() {
    if (previousScene_) {
        previousScene_->leave();
    }
    onBeforeDestroy();
    for (const Ref<PopUp>& popUp : popUpsInSight()) {
        if (popUp) {
            popUp->object().destroy();
        }
    }
    object().destroy();
}

} // namespace game
