#pragma once

#include "engine/values/curve.h"
#include "engine/values/vector.h"
#include "framework/fwd.h"

#include <optional>

namespace framework {

enum class EasingFunction { EaseOut, EaseOutBack, EaseIn, EaseInBack, EaseInOut, EaseInOutBack };
enum class EasingFunctionGenerated { EaseElasticOut, EaseElasticIn, EaseIn2, EaseOut2 };

// The curves along which animations run from 0 to 1. Each is built once and lives as long as the
// process, so an animation may keep a pointer to it.
struct Easing {
    // A formula in the usual form of begin, change and duration.
    using Generator = float (*)(float time, float min, float max, float duration);

    static const Curve& get(EasingFunction fn);
    static const Curve& getGenerated(EasingFunctionGenerated fn);

    static const Curve& Linear();
    static const Curve& EaseOut() { return get(EasingFunction::EaseOut); }
    static const Curve& EaseOutBack() { return get(EasingFunction::EaseOutBack); }
    static const Curve& EaseIn() { return get(EasingFunction::EaseIn); }
    static const Curve& EaseInBack() { return get(EasingFunction::EaseInBack); }
    static const Curve& EaseInOut() { return get(EasingFunction::EaseInOut); }
    static const Curve& EaseInOutBack() { return get(EasingFunction::EaseInOutBack); }
    static const Curve& EaseElasticOut() {
        return getGenerated(EasingFunctionGenerated::EaseElasticOut);
    }
    static const Curve& EaseElasticIn() {
        return getGenerated(EasingFunctionGenerated::EaseElasticIn);
    }
    static const Curve& EaseIn2() { return getGenerated(EasingFunctionGenerated::EaseIn2); }
    static const Curve& EaseOut2() { return getGenerated(EasingFunctionGenerated::EaseOut2); }

    // From (0, 0) to (1, 1).
    static Curve createSimpleCurve(float start_tangent, float end_tangent);
    // The formula sampled at evenly spread times, with smooth tangents.
    static Curve GenerateCurve(Generator easingFunction, int resolution);
};

// Bends the way from one point to another so that its middle passes a third.
class QuadraticBezierCurve {
public:
    explicit QuadraticBezierCurve(Vec2 maxPoint) : maxPoint_(maxPoint) {}
    // The bend is found from the first start and end, and kept for all later ones.
    Vec2 getNextPoint(Vec2 startPoint, Vec2 endPoint, float t);

private:
    Vec2 maxPoint_;
    std::optional<Vec2> centerPoint_;
};

} // namespace framework
