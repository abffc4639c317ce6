#pragma once

#include "engine/drawing/camera.h"
#include "engine/sound/audio_source.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/widget.h"
#include "framework/tweens/custom_action.h"

#include <cmath>

// The ready kinds of custom actions.

namespace framework {

class WidgetColorToAction final
    : public UCustomActionComponent<WidgetColorToAction, Colour, Widget> {
    Colour readValue() const override { return component->colour(); }
    void writeValue(Colour value) override { component->setColour(value); }
};

// Turns each angle by itself, in the world's space: from 350 to 10 degrees it goes back through 180.
class RotateAction final : public UCustomActionComponent<RotateAction, Vec3, Widget> {
    Vec3 readValue() const override { return component->object().worldRotation(); }
    void writeValue(Vec3 value) override { component->object().setWorldRotation(value); }
};

class ProgressBarTo final : public UCustomActionComponent<ProgressBarTo, float, ProgressBar> {
    float readValue() const override { return component->value(); }
    void writeValue(float value) override { component->setValue(value); }
};

class AudioVolumeAction final
    : public UCustomActionComponent<AudioVolumeAction, float, AudioSource> {
    float readValue() const override { return component->volume(); }
    void writeValue(float value) override { component->setVolume(value); }
};

class OrthographicSizeTo final : public UCustomActionComponent<OrthographicSizeTo, float, Camera> {
    float readValue() const override { return component->orthographicSize; }
    void writeValue(float value) override { component->orthographicSize = value; }
};

// To a point in the world, or to another object wherever it goes. When that object is destroyed on
// the way, its last place counts.
class MoveToTransform final : public UCustomActionComponent<MoveToTransform, Vec3, UTweenable> {
public:
    using UCustomActionBase::createAction;
    static UTweenActionPtr createAction(float duration, Ref<Object> newTransform);

private:
    Vec3 readValue() const override { return component->object().worldPosition(); }
    void writeValue(Vec3 value) override { component->object().setWorldPosition(value); }
    Vec3 getTargetValue() override;

    Ref<Object> targetTransform_;
};

// Shakes what another kind does: the value swings along an axis around the way of that kind.
template <class T>
class USinusoidalAction final : public UCustomActionBase<USinusoidalAction<T>, Vec3> {
public:
    using UCustomActionBase<USinusoidalAction, Vec3>::getValue;
    using UCustomActionBase<USinusoidalAction, Vec3>::setValue;

    static UTweenActionPtr createAction(float duration, Vec3 actionTargetValue,
                                        float sinFrequency = 0, Vec3 impactAxis = {}) {
        auto action = std::make_shared<USinusoidalAction>();
        action->sourceAction_.targetValue = actionTargetValue;
        action->radians_ = sinFrequency * duration / SAMPLE_RATE;
        action->impliesOnAxis_ = impactAxis;
        return createCustomAction(duration, std::move(action));
    }

    void setNode(UTweenable& node) override {
        sourceAction_.setNode(node);
        sourceAction_.onStart();
    }
    Vec3 getValue() const override { return sourceAction_.getValue(); }
    void setValue(Vec3 value) override { sourceAction_.setValue(value); }

private:
    static constexpr float SAMPLE_RATE = 10;

    Vec3 interpolate(Vec3, Vec3, float percents) override {
        return sourceAction_.evaluate(percents) + impliesOnAxis_ * std::sin(radians_ * percents);
    }

    T sourceAction_;
    Vec3 impliesOnAxis_;
    float radians_ = 0; // the swing's phase at the end
};

struct WidgetAnimations {
    // From the present colour to b, then to a, to b and so on, until it is stopped.
    static UTweenActionPtr createToggleColor(Colour a, Colour b, float duration);
};

} // namespace framework
