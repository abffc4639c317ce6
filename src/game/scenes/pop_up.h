#pragma once

#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "game/scenes/scene_layer.h"

#include <concepts>
#include <string>

namespace game {

class BlackOverlay;
class PopUpBackground;
class PopUpHolder;

// A pop-up over a scene. Its layout takes the common frame and fills it, and its root has a component
// derived from this class:
//
//     PopUp::openWith<CrossPromoPopUp>(
//         scene, games, [done](CrossPromoPopUp& popUp) { popUp.signalOnClose.AddOnce(done); }, done);
//
// What gives its caller an answer derives from Question instead.
//
// One pop-up can be on its way at a time; what is asked for meanwhile doesn't open.
class PopUp : public ISceneLayer {
public:
    template <class T> using Callback = GenericCallback<T&>;

    static void describe(ComponentClass& c);
    ~PopUp() override;

    // `opened` gets the pop-up when it has woken, before it starts. If the player never gets to
    // answer it, `unanswered` runs instead, once and in a later frame: because another pop-up is on
    // its way, the layout can't be loaded, or the scene is replaced. Answers whether it was accepted.
    template <std::derived_from<PopUp> T>
    static bool openPopUp(GameScene& parent, std::string sceneName, Callback<T> opened = {},
                          CallbackVoid unanswered = {}) {
        return open(
            parent, std::move(sceneName), PendingLayer::expectedClass<T, PopUp>(),
            [opened](ISceneLayer& popUp) {
                if (opened) {
                    opened(static_cast<T&>(popUp));
                }
            },
            std::move(unanswered));
    }

    // The same for the layout named as the class. Before the caller gets the pop-up, `init` of the
    // class gets its parameters.
    template <std::derived_from<PopUp> T, class Params>
    static bool openWith(GameScene& parent, Params params, Callback<T> opened = {},
                         CallbackVoid unanswered = {}) {
        return openPopUp<T>(
            parent, std::string(className<T>()),
            [params = std::move(params), opened](T& popUp) {
                popUp.init(params);
                if (opened) {
                    opened(popUp);
                }
            },
            std::move(unanswered));
    }

    static bool isOneOnItsWay();

    // The scene over which it opened.
    GameScene* parentScene() const { return parentScene_.get(); }
    void setTitle(std::string title);

    // Closes it, by its own decision. It goes when its frame has left the screen.
    void hide();
    // The same, by the player's wish.
    void hideInitiated();
    bool hideStarted() const { return hideStarted_; }
    // A click beside the pop-up, or the back key.
    void closeFromBeside();

    // The player wants to close it.
    SignalVoid signalOnClose;
    // It has left the screen and goes now.
    SignalVoid signalOnHide;

    // The parts of the frame, found in the layout. Any may be missing.
    Ref<PopUpBackground> popUpBackground;
    Ref<BlackOverlay> blackOverlay;
    Ref<PopUpHolder> popUpHolder;
    // A click beside the pop-up closes it, once it has arrived: who opens it by a double click wants to
    // see it.
    bool hideOnBlackOverlayClick = true;
    // Its veil stays when it has closed, and goes with the scene: another one follows at once.
    bool leavesVeil = false;

protected:
    // Passes on what the player has decided, and closes. Only the first answer counts.
    void answer(const CallbackVoid& callback);

    // Its entry has ended.
    virtual void onPopUpFullyVisible() {}
    // Whether the scene's signalOnPopUpOpened tells of it.
    virtual bool notifySceneWhenOpened() const { return true; }

    void onWake() override;
    void onDestroy() override;

private:
    static bool open(GameScene& parent, std::string sceneName, const ComponentClass* type,
                     Delegate<ISceneLayer&> opened, CallbackVoid unanswered);

    void connectFrame();
    void onHideFinished();

    Ref<GameScene> parentScene_;
    CallbackVoid unanswered_;
    bool hideStarted_ = false;
    bool answered_ = false;
    bool hasArrived_ = false;
};

} // namespace game
