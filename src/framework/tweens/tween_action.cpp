/*
 * Moves one value of a node from a start to an end, and builds the chains in which such actions
 * follow each other. Attaching an action puts it on the node's list and reads the start value;
 * each step then turns the time left into a share of the way, eases it and writes the result;
 * detaching takes it off the list and tells the listeners how it ended. Custom actions take the
 * same path but do their own reading and writing. The factory functions only prepare actions, and
 * nothing moves until one is attached.
 */
#include "framework/tweens/tween_action.h"

#include "engine/objects/object.h"
#include "engine/values/log.h"
#include "framework/tweens/custom_action.h"
#include "framework/tweens/interpolate.h"
#include "framework/tweens/tweenable.h"

#include <algorithm>
#include <cmath>

namespace framework {

namespace {

using Field = UTweenAction::Field;

// Fields with a single number travel in x, and `write` takes them from there. A new field needs a
// case in both functions. The numbers generated for custom actions match no case here, but callers
// turn to the custom action first.
Vec2 read(const UTweenable& node, Field field) {
    switch (field) {
    case Field::AlphaSprite:
        return {node.getAlphaSprite()};
    case Field::ColorSprite:
        return {node.getColorSprite()};
    case Field::ColorSprite2D:
        return {node.getColorSprite2D()};
    case Field::AlphaWidget:
        return {node.getAlphaWidget()};
    case Field::Position:
        return node.getPosition();
    case Field::Rotation:
        return {node.getRotation()};
    case Field::Scale:
        return node.getScale();
    case Field::ProgressValue:
        return {node.getProgressValue()};
    case Field::None:
        break;
    }
    return {};
}

void write(UTweenable& node, Field field, Vec2 value) {
    switch (field) {
    case Field::AlphaSprite:
        return node.setAlphaSprite(value.x);
    case Field::ColorSprite:
        return node.setColorSprite(value.x);
    case Field::ColorSprite2D:
        return node.setColorSprite2D(value.x);
    case Field::AlphaWidget:
        return node.setAlphaWidget(value.x);
    case Field::Position:
        return node.setPosition(value);
    case Field::Rotation:
        return node.setRotation(value.x);
    case Field::Scale:
        return node.setScale(value);
    case Field::ProgressValue:
        return node.setProgressValue(value.x);
    case Field::None:
        break;
    }
}

UTweenActionPtr createFieldAction(float duration, Field field, Vec2 endValue) {
    auto action = std::make_shared<UTweenAction>(duration, field);
    action->_end_value = endValue;
    return action;
}

UTweenActionPtr createRelativeAction(float duration, Field field, Vec2 offset) {
    // The end stays open until `attachTo` knows the start.
    auto action = std::make_shared<UTweenAction>(duration, field);
    action->_relative_end_value = offset;
    return action;
}

UTweenActionPtr addRepeat(UTweenActionPtr action, int times, bool forever) {
    // The repeat is noted on the last action of the chain as it is now, so the chain should be
    // complete before it is passed in. A single action is its own last one and points back to
    // itself.
    UTweenActionPtr last = getLastAction(action);
    last->_repeatNext = action;
    last->_repeatTimes = times;
    last->_repeateForever = forever;
    return action;
}

} // namespace

UTweenAction::UTweenAction(float duration, Field field)
    : _field(field), _duration(duration), _timeLeft(duration) {
    // The action is made all the same. As NaN is not above 0, `tweenAction` puts it straight at
    // its end.
    if (std::isnan(duration)) {
        logError("UTweenable: NaN time passed");
    }
}

UTweenActionPtr UTweenAction::then(UTweenActionPtr action) {
    // Appends at the end of the whole chain but returns this action, so a->then(b)->then(c) plays
    // a, b, c and still yields a. The action must be owned by a shared pointer, or
    // `shared_from_this` throws.
    getLastAction(shared_from_this())->_nextAction = std::move(action);
    return shared_from_this();
}

void UTweenAction::attachTo(UTweenable& node) {
    // Changes at each attach and detach, so a number noted earlier shows whether the action has
    // been restarted or ended since.
    ++run_;
    node._actions.push_back(shared_from_this());
    _node = &node;
    // Time and start value are taken afresh on each run, which lets a repeat play the same object
    // again.
    _timeLeft = _duration;
    if (_customAction) {
        // The node must be set first, because `onStart` reads the start value through it.
        _customAction->setNode(node);
        _customAction->onStart();
    } else if (_field != None) {
        _start_value = read(node, _field);
        if (_relative_end_value) {
            // Worked out anew on each run, so a repeated offset adds up: from 10 by 5 it goes to
            // 15, then to 20.
            _end_value = _start_value + *_relative_end_value;
        }
    }
}

void UTweenAction::detach(bool success) {
    ++run_;
    if (_node) {
        // The action leaves the node before the listeners hear of it, so they find it already
        // detached and may start something new. If the node has gone there is no list to clean,
        // but the listeners are still told.
        std::erase(_node->_actions, shared_from_this());
    }
    _node = nullptr;
    try {
        onEnd.Invoke(success);
    } catch (...) {
        // A listener's failure ends here and does not reach whoever detached the action.
        logFailure(std::current_exception());
    }
}

void UTweenAction::tweenAction() {
    // With a duration of 2 and 0.5 left the share is 0.75. Time overrun by a long frame counts as
    // 0 left, so the last step lands on 1, and a duration of 0 gives 1 without a division.
    float percents = _duration > 0 ? 1 - std::max(_timeLeft, 0.0f) / _duration : 1;
    tweenActionSet(_ease ? _ease->evaluate(percents) : percents);
}

void UTweenAction::tweenActionSet(float percents) {
    if (_customAction) {
        _customAction->apply(percents);
    } else if (UTweenable* node = _node.get()) {
        write(*node, _field,
              customVectorModifier ? customVectorModifier(_start_value, _end_value, percents)
                                   : interpolate(_start_value, _end_value, percents));
    }
}

UTweenActionPtr MoveTo(float duration, Vec2 point) {
    return createFieldAction(duration, Field::Position, point);
}
UTweenActionPtr MoveBy(float duration, Vec2 distance) {
    return createRelativeAction(duration, Field::Position, distance);
}
UTweenActionPtr MoveToBezier(float duration, Vec2 maxPoint, Vec2 endPoint) {
    UTweenActionPtr action = MoveTo(duration, endPoint);
    // The lambda owns the curve and is mutable because the curve stores its bend at the first
    // point. A repeat therefore keeps the bend of the first run, even if it starts elsewhere.
    action->customVectorModifier = [curve = QuadraticBezierCurve(maxPoint)](
                                       Vec2 startPoint, Vec2 end, float percents) mutable {
        return curve.getNextPoint(startPoint, end, percents);
    };
    return action;
}
UTweenActionPtr ScaleTo(float duration, float scale) { return ScaleTo(duration, {scale, scale}); }
UTweenActionPtr ScaleTo(float duration, Vec2 scale) {
    return createFieldAction(duration, Field::Scale, scale);
}
// The angle is interpolated as a plain number: from 350 to 10 it turns back through 180.
UTweenActionPtr RotateTo(float duration, float rotation) {
    return createFieldAction(duration, Field::Rotation, {rotation});
}
UTweenActionPtr RotateBy(float duration, float rotation) {
    return createRelativeAction(duration, Field::Rotation, {rotation});
}
UTweenActionPtr FadeToWidget(float duration, float opacity) {
    return createFieldAction(duration, Field::AlphaWidget, {opacity});
}
UTweenActionPtr FadeToSprite(float duration, float opacity) {
    return createFieldAction(duration, Field::AlphaSprite, {opacity});
}
UTweenActionPtr ColorToSprite(float duration, float color) {
    return createFieldAction(duration, Field::ColorSprite, {color});
}
UTweenActionPtr ColorToSprite2D(float duration, float color) {
    return createFieldAction(duration, Field::ColorSprite2D, {color});
}
UTweenActionPtr ProgressTo(float duration, float value) {
    return createFieldAction(duration, Field::ProgressValue, {value});
}
UTweenActionPtr DelayTime(float delay) { return std::make_shared<UTweenAction>(delay); }

UTweenActionPtr createCustomAction(float duration, std::shared_ptr<IUCustomAction> customAction) {
    // The field is read before the pointer is moved away on the next line.
    auto action = std::make_shared<UTweenAction>(duration, customAction->field());
    action->_customAction = std::move(customAction);
    return action;
}

UTweenActionPtr CallFunc(CallbackVoid callback) {
    auto action = std::make_shared<UTweenAction>(0.0f);
    action->_immediate = true;
    action->_callback = std::move(callback);
    return action;
}

UTweenActionPtr RemoveFromParent() {
    UTweenActionPtr action = CallFunc({});
    // Made with an empty callback first, because the real one needs the finished action. It holds
    // the action weakly: a shared pointer inside the action's own callback would keep it alive for
    // good.
    action->_callback = [seen = std::weak_ptr(action)] {
        // Works only while the action is attached, as the object to destroy is found through its
        // node.
        if (UTweenActionPtr running = seen.lock(); running && running->_node) {
            running->_node->object().destroy();
        }
    };
    return action;
}

UTweenActionPtr Ease(Curve ease, UTweenActionPtr action) {
    // Eases this one action, not those chained after it: given a->then(b), only a follows the
    // curve.
    action->_ease = std::move(ease);
    return action;
}

UTweenActionPtr Repeat(UTweenActionPtr action, int times) {
    return addRepeat(std::move(action), times, false);
}
UTweenActionPtr RepeatForever(UTweenActionPtr action) {
    return addRepeat(std::move(action), 0, true);
}

UTweenActionPtr getLastAction(UTweenActionPtr action) {
    // Follows only the links set by `then`, so a chain that repeats does not send this round in
    // circles.
    while (action->_nextAction) {
        action = action->_nextAction;
    }
    return action;
}

void UTweenActionList::Add(UTweenActionPtr action) {
    if (head_) {
        // What is added may itself be a chain, since `then` walks on to its real end: a->then(b)
        // followed by c plays a, b, c.
        end_->then(action);
    } else {
        head_ = action;
    }
    end_ = std::move(action);
}

} // namespace framework
