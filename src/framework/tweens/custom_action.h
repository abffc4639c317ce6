#pragma once

#include "engine/objects/component_class.h"
#include "engine/objects/object.h"
#include "engine/values/log.h"
#include "framework/tweens/interpolate.h"
#include "framework/tweens/tween_action.h"
#include "framework/tweens/tweenable.h"

#include <memory>
#include <string>

// Actions that animate a value of any component. A kind says where the value is:
//
//     class AudioVolumeAction final
//         : public UCustomActionComponent<AudioVolumeAction, float, AudioSource> {
//         float readValue() const override { return component->volume(); }
//         void writeValue(float value) override { component->setVolume(value); }
//     };
//
// and is then used by its class:
//
//     tween->stopAllActionsByField(music, AudioVolumeAction::actionField());
//     tween->runAction(music, AudioVolumeAction::createAction(0.5f, 0));

namespace framework {

class IUCustomAction {
public:
    virtual ~IUCustomAction() = default;
    // First the node is set, then the start value read; `apply` follows in each frame.
    virtual void setNode(UTweenable& node) = 0;
    virtual void apply(float progress) = 0;
    virtual void onStart() = 0;
    virtual UTweenAction::Field field() const = 0;
};

struct UCustomField {
    // Each kind of action has its own, by which it can be stopped.
    static UTweenAction::Field generateField();
};

template <class TSelf, class TValue> class UCustomActionBase : public IUCustomAction {
public:
    static UTweenAction::Field actionField() {
        static const UTweenAction::Field own = UCustomField::generateField();
        return own;
    }
    static UTweenActionPtr createAction(float duration, TValue actionTargetValue) {
        auto action = std::make_shared<TSelf>();
        action->targetValue = actionTargetValue;
        return createCustomAction(duration, std::move(action));
    }

    // Without an animation.
    static TValue getValue(UTweenable& node) {
        TSelf action;
        action.setNode(node);
        return action.getValue();
    }
    static void setValue(UTweenable& node, TValue value) {
        TSelf action;
        action.setNode(node);
        action.setValue(value);
    }

    TValue targetValue{};

    virtual TValue getValue() const = 0;
    virtual void setValue(TValue value) = 0;
    TValue evaluate(float progress) {
        return interpolate(initialValue_, getTargetValue(), progress);
    }

    UTweenAction::Field field() const final { return actionField(); }
    void onStart() final { initialValue_ = getValue(); }
    void apply(float progress) final { setValue(evaluate(progress)); }

protected:
    // Asked for in each frame: the target may move.
    virtual TValue getTargetValue() { return targetValue; }
    virtual TValue interpolate(TValue a, TValue b, float percents) {
        return framework::interpolate(a, b, percents);
    }

private:
    TValue initialValue_{};
};

// The value belongs to a component of the node's object. Without that component the action says so
// once and runs its time without effect.
template <class TSelf, class TValue, class TComponent>
class UCustomActionComponent : public UCustomActionBase<TSelf, TValue> {
public:
    using UCustomActionBase<TSelf, TValue>::getValue;
    using UCustomActionBase<TSelf, TValue>::setValue;

    void setNode(UTweenable& node) final {
        Object& object = node.object();
        component = object.find<TComponent>();
        if (!component && addComponentIfMissing()) {
            component = &object.add<TComponent>();
        }
        if (!component) {
            logError("Component " + std::string(className<TComponent>()) + " is missing on " +
                     object.name());
        }
    }
    TValue getValue() const final { return component ? readValue() : TValue{}; }
    void setValue(TValue value) final {
        if (component) {
            writeValue(value);
        }
    }

protected:
    virtual bool addComponentIfMissing() const { return false; }
    virtual TValue readValue() const = 0;
    virtual void writeValue(TValue value) = 0;

    Ref<TComponent> component;
};

} // namespace framework
