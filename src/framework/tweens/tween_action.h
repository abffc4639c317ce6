#pragma once

#include "engine/values/curve.h"
#include "engine/values/event.h"
#include "engine/values/ref.h"
#include "engine/values/vector.h"
#include "framework/signals/callbacks.h"
#include "framework/tweens/easing.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>

// Views are animated by tween actions. Each takes one value of a node to another in so many seconds:
//
//     tween->runAction(star, Ease(Easing::EaseOutBack(), ScaleTo(0.3f, 1)));
//     tween->runAction(star, MoveTo(0.5f, {0, 200})
//                                ->then(FadeToWidget(0.2f, 0))
//                                ->then(CallFunc(bind(this, &Stars::onArrived)))
//                                ->then(RemoveFromParent()));
//
// The actions of a chain follow one another; what happens side by side is started by itself. An
// action begins at the value that it finds when its turn comes.
//
// A chain ends with its node. So a lambda may use what goes together with the node or the manager;
// for anything else there is `bind`, which looks whether the receiver is still there.

namespace framework {

// What an action does that changes something else than the values below: see custom_action.h.
class IUCustomAction;

// One step of a chain. A view may change its fields at any time, also while it runs.
class UTweenAction : public std::enable_shared_from_this<UTweenAction> {
public:
    // What it animates. Custom actions have numbers from 5000 on.
    enum Field : std::int32_t {
        None,
        AlphaSprite,
        ColorSprite,
        ColorSprite2D,
        AlphaWidget,
        Position,
        Rotation,
        Scale,
        ProgressValue,
    };
    using CustomVectorModifier =
        std::function<Vec2(Vec2 startPoint, Vec2 endPoint, float percents)>;

    explicit UTweenAction(float duration, Field field = None);

    // Adds to the end of this chain.
    UTweenActionPtr then(UTweenActionPtr action);

    // By this number a group of actions can be stopped.
    int tag = 0;
    // Raised when it leaves its node: with true at its end, with false when it was stopped.
    Event<bool> onEnd;
    // Called at its end, after all actions of that frame.
    CallbackVoid _callback;

    Field _field;
    float _duration;
    float _timeLeft;
    std::optional<Curve> _ease;

    UTweenActionPtr _nextAction;
    // At the end of a repeated chain: its first action, and how often it is still to be played. The
    // running list keeps the chain.
    std::weak_ptr<UTweenAction> _repeatNext;
    int _repeatTimes = 0;
    bool _repeateForever = false;

    // Happens at once, inside the call that starts it.
    bool _immediate = false;
    std::shared_ptr<IUCustomAction> _customAction;
    // Bends the way of a position or scale.
    CustomVectorModifier customVectorModifier;

    // Fields of one number use x alone. With an offset, the end lies that far from each new start.
    Vec2 _start_value;
    Vec2 _end_value;
    std::optional<Vec2> _relative_end_value;

    Ref<UTweenable> _node;

private:
    friend class UTweenManager;
    friend class UTweenable;

    void attachTo(UTweenable& node);
    void detach(bool success);
    bool hasLostNode() const { return !_node && _node != Ref<UTweenable>(); }
    void tweenAction();
    void tweenActionSet(float percents);

    // Changes with each start and each end, so that an entry of the running list knows whether it
    // still counts.
    unsigned run_ = 0;
};

// Steps for a chain. Times are in seconds of the game's clock, angles in degrees.
UTweenActionPtr MoveTo(float duration, Vec2 point);
UTweenActionPtr MoveBy(float duration, Vec2 distance);
// Through maxPoint at the middle of the way.
UTweenActionPtr MoveToBezier(float duration, Vec2 maxPoint, Vec2 endPoint);
UTweenActionPtr ScaleTo(float duration, float scale);
UTweenActionPtr ScaleTo(float duration, Vec2 scale);
UTweenActionPtr RotateTo(float duration, float rotation);
UTweenActionPtr RotateBy(float duration, float rotation);
UTweenActionPtr FadeToWidget(float duration, float opacity);
UTweenActionPtr FadeToSprite(float duration, float opacity);
// To a shade of grey.
UTweenActionPtr ColorToSprite(float duration, float color);
UTweenActionPtr ColorToSprite2D(float duration, float color);
UTweenActionPtr ProgressTo(float duration, float value);
UTweenActionPtr DelayTime(float delay);
UTweenActionPtr createCustomAction(float duration, std::shared_ptr<IUCustomAction> customAction);

// These take no time.
UTweenActionPtr CallFunc(CallbackVoid callback);
// Destroys the node's object. Immediate steps right behind it still happen.
UTweenActionPtr RemoveFromParent();

// Shapes this one action, not those behind it.
UTweenActionPtr Ease(Curve ease, UTweenActionPtr action);
// Plays the chain, as it is now, so many times; one that ends with an immediate step plays once. To
// let the present pass be the last, clear `_repeateForever` of the last action.
UTweenActionPtr Repeat(UTweenActionPtr action, int times);
UTweenActionPtr RepeatForever(UTweenActionPtr action);
UTweenActionPtr getLastAction(UTweenActionPtr action);

// Builds a chain from actions that come one by one.
class UTweenActionList {
public:
    void Add(UTweenActionPtr action);
    const UTweenActionPtr& Head() const { return head_; }

private:
    UTweenActionPtr head_;
    UTweenActionPtr end_;
};

} // namespace framework
