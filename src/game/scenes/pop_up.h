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
// Whatever the game asks for opens: pop-ups come one at a time, in the order in which they were asked
// for, and each lies over those before it. Only a press can be refused. While a pop-up is on its way
// nothing can be pressed, so a second finger asks for nothing that would have to wait.
class PopUp : public ISceneLayer {
public:
    template <class T> using Callback = GenericCallback<T&>;

    static void describe(ComponentClass& c);
    ~PopUp() override;

    // `opened` gets the pop-up when it has woken, before it starts. If the player never gets to
    // answer it, `unanswered` runs instead, once and in a later frame: because the scene is replaced, or
    // the layout can't be loaded.
    template <std::derived_from<PopUp> T>
    static void openPopUp(GameScene& parent, std::string sceneName, Callback<T> opened = {},
                          CallbackVoid unanswered = {}) {
        open(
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
    static void openWith(GameScene& parent, Params params, Callback<T> opened = {},
                         CallbackVoid unanswered = {}) {
        openPopUp<T>(
            parent, std::string(className<T>()),
            [params = std::move(params), opened](T& popUp) {
                popUp.init(params);
                if (opened) {
                    opened(popUp);
                }
            },
            std::move(unanswered));
    }

    // Nothing that the game asks for needs to look: it opens in its turn.
    static bool isOneOnItsWay();

    // The scene over which it opened, and which outlives it.
    GameScene* parentScene() const { return parentScene_.get(); }
    void setTitle(std::string title);

    // Closes it, by its own decision. It goes when its frame has left the screen.
    void hide();
    // The same, by the player's wish.
    void hideInitiated();
    bool hideStarted() const { return hideStarted_; }
    bool hasArrived() const { return hasArrived_; }
    // A click beside the pop-up, or the back key. Counts once it has arrived: who opens it by a double
    // click wants to see it, and who misses one of its buttons on the way doesn't want to lose it.
    void closeFromBeside();

    // The player wants to close it.
    SignalVoid signalOnClose;
    // It has left the screen.
    SignalVoid signalOnHide;

    // The parts of the frame, found in the layout. Any may be missing.
    Ref<PopUpBackground> popUpBackground;
    Ref<BlackOverlay> blackOverlay;
    Ref<PopUpHolder> popUpHolder;
    bool hideOnBlackOverlayClick = true;
    // Its veil stays when it has closed, and goes with the scene: another one follows at once.
    bool leavesVeil = false;

protected:
    // Passes on what the player has decided, and closes. Only the first answer counts.
    void answer(const CallbackVoid& callback);

    // Its entry has ended.
    virtual void onPopUpFullyVisible() {}
    virtual void onClickBeside();
    // Whether the scene's signalOnPopUpOpened tells of it.
    virtual bool notifySceneWhenOpened() const { return true; }

    void onWake() override;
    void onDestroy() override;

private:
    static void open(GameScene& parent, std::string sceneName, const ComponentClass* type,
                     Delegate<ISceneLayer&> opened, CallbackVoid unanswered);

    void connectFrame();
    void onArrived();

    Ref<GameScene> parentScene_;
    CallbackVoid unanswered_;
    bool hideStarted_ = false;
    bool answered_ = false;
    bool hasArrived_ = false;
};

} // namespace game
