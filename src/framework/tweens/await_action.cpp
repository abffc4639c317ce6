/*
 * Lets coroutines wait for tween actions, either for one or for a row of them started on a common
 * beat. The row plays each action through the single wait, whose result comes from the action's
 * `onEnd`.
 */
#include "framework/tweens/await_action.h"

#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "framework/signals/awaitable_callback.h"

#include <cmath>

namespace framework {

Task<bool> runActionAsync(UTweenManager& tween, Ref<UTweenable> node, UTweenActionPtr action,
                          int actionTag) {
    AwaitableCallback<bool> ended;
    // Must come before the start, because the next line gives the pointer away.
    action->onEnd.AddListener(ended);
    tween.runAction(std::move(node), std::move(action), actionTag);
    return ended.Wait();
}

Task<> repeatActionWithInterval(Ref<UTweenManager> tween, Ref<UTweenable> node, float interval,
                                std::function<UTweenActionPtr()> action,
                                Cancellation cancellation) {
    while (true) {
        // With an interval of 2 at game time 7.3 this waits 0.7; exactly on a beat it waits a
        // whole interval. Beats that pass while an action plays are skipped. The interval must not
        // be 0, for which fmod gives NaN.
        double untilBeat = interval - std::fmod(gameClock().gameTime(), interval);
        Task<> waiting = cancellableSeconds(std::nearbyint(untilBeat * 1000) / 1000, cancellation);
        co_await waiting;
        // Either may have been destroyed during the wait.
        if (!node || !tween) {
            co_return;
        }
        Task<bool> playing = runActionAsync(*tween, node, action());
        bool hasEnded = co_await playing;
        if (!hasEnded) {
            co_return;
        }
    }
}

UTweenable& getTweenNode(Component& script) { return script.object().findOrAdd<UTweenable>(); }

} // namespace framework
