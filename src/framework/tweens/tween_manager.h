#pragma once

#include "engine/objects/component.h"
#include "framework/tweens/tween_action.h"
#include "framework/tweens/tweenable.h"

#include <vector>

namespace framework {

// The driver of a view's tween actions; each view has its own. It follows the game's clock and stands
// still while it is disabled. Actions that run when it is destroyed are dropped without a word.
//
// In each frame all running actions advance first. Those whose time is up then end in the order in
// which they were started, whereby their followers start and immediate ones are done. At last come
// the callbacks of those that ended. All of these may start and stop actions, and one that fails is
// logged and holds up no other.
class UTweenManager final : public Component {
public:
    // So many of its frames pass in one of the game's. A view that shall be quicker takes the same
    // small steps, and nothing in it meets otherwise than at its usual pace.
    int speed = 1;

    // Starts a chain. A tag other than 0 is given to its first action. Nothing happens when the node
    // has gone.
    void runAction(Ref<UTweenable> node, UTweenActionPtr action, int actionTag = 0);
    // Calls back in a later frame, whatever becomes of the view's nodes.
    void delayTime(float delay, CallbackVoid callback);

    // A stopped action keeps the value that it has reached. Neither its callback nor its followers
    // come.
    void stopAction(const UTweenActionPtr& action);
    void stopAllActions(Ref<UTweenable> node);
    void stopAllActionsByTag(Ref<UTweenable> node, int actionTag);
    void stopAllActionsByField(Ref<UTweenable> node, UTweenAction::Field field);

private:
    struct Running {
        UTweenActionPtr action;
        UTweenActionPtr chain; // the first action, which keeps the others
        unsigned run;

        bool counts() const { return run == action->run_; }
    };

    void onUpdate() override;
    void pass(float seconds);
    void advance(UTweenAction& action, float seconds);
    void finishTask(Running ended);
    void start(Ref<UTweenable> node, UTweenActionPtr action, UTweenActionPtr chain);
    void callBack();
    void forgetEnded();

    std::vector<Running> running_;
    std::vector<CallbackVoid> callbacks_;
};

// Takes what is shown to that opacity, also when it is on its way to another.
void fadeTo(Object& shown, float seconds, float opacity);

} // namespace framework
