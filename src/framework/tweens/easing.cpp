/*
 * Builds the curves that animations follow and computes points on a bent path. A curve comes
 * either from two end keys with chosen tangents or from a formula sampled at even steps. The
 * shared curves are made in static tables on first use and looked up by the enum's number, with
 * the straight line as the fallback.
 */
#include "framework/tweens/easing.h"

#include <array>
#include <cmath>
#include <span>

namespace framework {

namespace {

constexpr float fullTurn = 6.2831855f;
constexpr float tolerance = 0.0001f;
constexpr int samples = 30;

float elasticOut(float time, float min, float max, float duration) {
    time /= duration;
    // At the end the formula alone would give about 1.0005 for a change of 1, so the exact end
    // value is returned instead.
    if (std::abs(time - 1) < tolerance) {
        return min + max;
    }
    float period = duration * 0.3f;
    return max * std::exp2(-10 * time) *
               std::sin((time * duration - period / 4) * fullTurn / period) +
           max + min;
}

float elasticIn(float time, float min, float max, float duration) {
    // Time now runs from -1 to 0, so the power of two grows from 1/1024 to 1 and the swings widen
    // towards the end.
    time = time / duration - 1;
    if (std::abs(time) < tolerance) {
        return min + max;
    }
    float period = duration * 0.3f;
    return min - max * std::exp2(10 * time) *
                     std::sin((time * duration - period / 4) * fullTurn / period);
}

// These two ignore begin, change and duration, so they hold only for the 0, 1 and 1 that
// `GenerateCurve` passes.
float in2(float time, float, float, float) { return time * time; }
float out2(float time, float, float, float) { return std::sqrt(time); }

// A negative enum value becomes a huge index in the cast and so gets the straight line too.
const Curve& curveAt(std::span<const Curve> curves, std::size_t index) {
    return index < curves.size() ? curves[index] : Easing::Linear();
}

} // namespace

const Curve& Easing::get(EasingFunction fn) {
    // In the order of EasingFunction.
    static const std::array curves{
        createSimpleCurve(2.685534f, 0.009043597f),
        createSimpleCurve(4.56f, 0.08f),
        createSimpleCurve(0.009043597f, 2.685534f),
        createSimpleCurve(0.08f, 4.56f),
        createSimpleCurve(0, 0),
        createSimpleCurve(-3.26f, -3.26f),
    };
    return curveAt(curves, static_cast<std::size_t>(fn));
}

const Curve& Easing::getGenerated(EasingFunctionGenerated fn) {
    // In the order of EasingFunctionGenerated.
    static const std::array curves{
        GenerateCurve(elasticOut, samples),
        GenerateCurve(elasticIn, samples),
        GenerateCurve(in2, samples),
        GenerateCurve(out2, samples),
    };
    return curveAt(curves, static_cast<std::size_t>(fn));
}

const Curve& Easing::Linear() {
    static const Curve linear = createSimpleCurve(1, 1);
    return linear;
}

Curve Easing::createSimpleCurve(float start_tangent, float end_tangent) {
    return Curve({{0, 0, start_tangent, start_tangent}, {1, 1, end_tangent, end_tangent}});
}

Curve Easing::GenerateCurve(Generator easingFunction, int resolution) {
    std::vector<Curve::Key> keys;
    for (int i = 0; i < resolution; ++i) {
        // Dividing by one less than the count puts the last key exactly at 1: 30 samples lie 1/29
        // apart. The resolution must be at least 2, as 1 would divide 0 by 0.
        float time = static_cast<float>(i) / static_cast<float>(resolution - 1);
        keys.push_back({time, easingFunction(time, 0, 1, 1)});
    }
    Curve curve(std::move(keys));
    for (int i = 0; i < resolution; ++i) {
        curve.smoothTangents(i);
    }
    return curve;
}

Vec2 QuadraticBezierCurve::getNextPoint(Vec2 startPoint, Vec2 endPoint, float t) {
    if (!centerPoint_) {
        // Solves the curve's formula for the control point that puts the middle on `maxPoint_`.
        // From (0, 0) to (10, 0) through (5, 4) it is (5, 8), and t = 0.5 then gives (2.5, 4) +
        // (2.5, 0) = (5, 4).
        centerPoint_ = maxPoint_ * 2 - (startPoint + endPoint) * 0.5f;
    }
    float rest = 1 - t;
    return startPoint * (rest * rest) + *centerPoint_ * (2 * rest * t) + endPoint * (t * t);
}

} // namespace framework
