/*
 * Checks the easing curves at sample points and the arc that moves use. Every plain curve must
 * start at 0 and end at 1 almost exactly, while the points between are compared with rounded
 * figures, hence the wider tolerance there. Curves that swing past their ends are allowed values
 * outside 0 to 1.
 */
#include "framework/tweens/easing.h"

#include <gmock/gmock.h>

#include <cmath>

namespace framework {
namespace {

using testing::FloatNear;

TEST(Easing, CurvesHaveTheirShapes) {
    struct Case {
        const char* name;
        const Curve& curve;
        float quarter, half, threeQuarters;
    };
    // EaseIn is EaseOut turned round: 0.0316 is 1 - 0.9684. EaseIn2 and EaseOut2 are no such pair,
    // being the square and the square root: 0.25 gives 0.0625 and 0.5.
    for (const Case& c : std::initializer_list<Case>{
             {"Linear", Easing::Linear(), 0.25f, 0.5f, 0.75f},
             {"EaseOut", Easing::EaseOut(), 0.5335f, 0.8346f, 0.9684f},
             {"EaseIn", Easing::EaseIn(), 0.0316f, 0.1654f, 0.4665f},
             {"EaseOutBack", Easing::EaseOutBack(), 0.7939f, 1.06f, 1.0463f},
             {"EaseInOut", Easing::EaseInOut(), 0.1563f, 0.5f, 0.8438f},
             {"EaseInOutBack", Easing::EaseInOutBack(), -0.1494f, 0.5f, 1.1494f},
             {"EaseIn2", Easing::EaseIn2(), 0.0625f, 0.25f, 0.5625f},
             {"EaseOut2", Easing::EaseOut2(), 0.5f, 0.7071f, 0.866f},
         }) {
        SCOPED_TRACE(c.name);
        EXPECT_THAT(c.curve.evaluate(0), FloatNear(0, 1e-6f));
        EXPECT_THAT(c.curve.evaluate(0.25f), FloatNear(c.quarter, 2e-4f));
        EXPECT_THAT(c.curve.evaluate(0.5f), FloatNear(c.half, 2e-4f));
        EXPECT_THAT(c.curve.evaluate(0.75f), FloatNear(c.threeQuarters, 2e-4f));
        EXPECT_THAT(c.curve.evaluate(1), FloatNear(1, 1e-6f));
    }
    // Compares addresses, so the fallback has to be the linear curve itself and not an equal one.
    EXPECT_EQ(&Easing::get(static_cast<EasingFunction>(6)), &Easing::Linear());
}

TEST(Easing, ElasticCurvesSwingPastTheirEnds) {
    float highest = 0;
    float lowest = 0;
    // The 291 samples are close enough together to catch the highest and lowest swing.
    for (int i = 0; i <= 290; ++i) {
        highest = std::max(highest, Easing::EaseElasticOut().evaluate(static_cast<float>(i) / 290));
        lowest = std::min(lowest, Easing::EaseElasticIn().evaluate(static_cast<float>(i) / 290));
    }
    EXPECT_THAT(highest, FloatNear(1.373f, 0.01f));
    EXPECT_THAT(lowest, FloatNear(-0.373f, 0.01f));
    EXPECT_EQ(Easing::EaseElasticOut().evaluate(1), 1);
    EXPECT_EQ(Easing::EaseElasticIn().evaluate(1), 1);
}

TEST(QuadraticBezierCurve, PassesItsPointInTheMiddle) {
    QuadraticBezierCurve arc({5, 8});
    EXPECT_EQ(arc.getNextPoint({0, 0}, {10, 0}, 0), Vec2(0, 0));
    EXPECT_EQ(arc.getNextPoint({0, 0}, {10, 0}, 0.5f), Vec2(5, 8));
    EXPECT_EQ(arc.getNextPoint({0, 0}, {10, 0}, 1), Vec2(10, 0));
    // Another start keeps the bend found first.
    EXPECT_EQ(arc.getNextPoint({4, 0}, {10, 0}, 0.5f), Vec2(6, 8));
}

} // namespace
} // namespace framework
