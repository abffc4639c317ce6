#pragma once

#include "engine/frame/task.h"
#include "framework/loading/loading_task.h"
#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "game/scenes/scene_layer.h"

#include <concepts>
#include <map>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

namespace game {

// A screen of the game: the hub, a level, the loading screen. Its layout's root has a component
// derived from this class. Scenes replace one another, one at a time:
//
//     LoadingTaskPtr FriendVisitScene::getLoadingTask(Params args) {
//         return getOpenSceneLoadingTask<FriendVisitScene>(
//             "FriendVisitScene", [args](FriendVisitScene& scene) { scene.init(args); });
//     }
//
// The new scene wakes beside the old one, which is kept until the new one is ready to be seen; then
// the old one fades out and goes, with all pop-ups over it. From the request until then nothing can be
// pressed: what goes leads nowhere any more, and what comes can't be seen yet.
class GameScene : public ISceneLayer {
public:
    template <class T> using Callback = GenericCallback<T&>;

    static void describe(ComponentClass& /*c*/) {} // a scene's own calls it first

    // The newest scene that has woken, or nullptr before the first one.
    static GameScene* activeScene();
    // False once a newer one has woken.
    bool isActive() const { return isActive_; }
    // The old scene has gone.
    bool isFullyVisible() const { return isFullyVisible_; }

    // The whole change to a scene, as a step for a loading screen. `initSceneCallback` hands the new
    // scene what it needs before anything of it runs; `finalCallback` runs only if it was shown.
    template <std::derived_from<GameScene> T>
    static LoadingTaskPtr getOpenSceneLoadingTask(std::string sceneName,
                                                  Callback<T> initSceneCallback = {},
                                                  CallbackVoid finalCallback = {}) {
        return openSceneTask(
            std::move(sceneName), PendingLayer::expectedClass<T, GameScene>(),
            [initSceneCallback](ISceneLayer& scene) {
                if (initSceneCallback) {
                    initSceneCallback(static_cast<T&>(scene));
                }
            },
            std::move(finalCallback));
    }

    // One counter gives all scenes and pop-ups their depths, so that the newest lies on top.
    static int NextDepth();
    // For what must cover everything that has been opened so far; the second covers also the first.
    static int TopDepth();
    static int TopMostDepth();

    // The parts of the common ground, found in the layout. The first asks the player to wait: each show
    // needs its hide.
    Ref<LoadingOverlay> loading;
    Ref<ToastViewer> toastViewer;
    void showToast(const std::string& text);

    // Whether the player is about something here, like a pop-up. What wants to come by itself waits.
    virtual bool isBusy() const;
    // By a pop-up that lies over it.
    bool isDarkened() const;
    // A pop-up has opened over this scene.
    SignalVoid signalOnPopUpOpened;
    void registerPopUp(PopUp& popUp);
    // It closes. Until it has left the screen it still goes with the scene, of which its listeners may speak.
    void unregisterPopUp(PopUp& popUp);
    // As the back key does: the pop-up on top closes, if a press beside it would close it, too. Answers
    // whether one was open.
    bool goBack();

    // The scene's route of that kind (BuyCoinsRoute, LivesRoute and the like): made from the scene on
    // first use, and kept as long as the scene.
    template <class Route> Route& route() {
        std::shared_ptr<void>& kept = routes_[typeid(Route)];
        if (!kept) {
            kept = std::make_shared<Route>(*this);
        }
        return *static_cast<Route*>(kept.get());
    }

protected:
    // In the order in which they are called. After `initSceneCallback`:
    virtual void onAwake() {}
    // What must be done before the player sees the scene, or nothing.
    virtual LoadingTaskPtr getBeforeStartLoadingTask() { return nullptr; }
    virtual void onStartBeforeVisible() {}
    // For panels that aren't part of the layout: the scene lies at depth 0 until the old one has gone,
    // then at its own.
    virtual void onSetSceneDepth(int /*depth*/) {}
    // The old scene has gone.
    virtual void onStartFullyVisible() {}
    // The new scene is about to take this one's place.
    virtual void onBeforeDestroy() {}
    // The back key was pressed, and no pop-up was there to close.
    virtual void onBack() {}
    // A scene's own calls it, too.
    void onUpdate() override;

private:
    static LoadingTaskPtr openSceneTask(std::string sceneName, const ComponentClass* type,
                                        Delegate<ISceneLayer&> initScene,
                                        CallbackVoid finalCallback);
    static Task<> show(Ref<GameScene> scene);

    void onWake() final;
    void leaveWidgetsTo(const GameScene& newer);
    LoadingTaskPtr getFinishLoadingTask();
    void leave();
    std::vector<Ref<PopUp>> popUpsInSight() const;

    bool isActive_ = true;
    bool isFullyVisible_ = false;
    Ref<GameScene> previousScene_; // until this one has taken its place
    std::vector<Ref<PopUp>> popUps_;
    std::vector<Ref<PopUp>> closingPopUps_;
    std::map<std::type_index, std::shared_ptr<void>> routes_;
};

} // namespace game
