/*
 * Checks the tween actions that animate components other than the node itself: colours, rotation,
 * progress bars, cameras, sound volume and moving targets. Each test adds the component, runs an
 * action on the node and compares a value partway, where a wrong start or direction would show,
 * and often at the end too.
 */
#include "framework/tweens/custom_actions.h"

#include "framework/tweens/tween_test.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

using CustomActionTest = TweenTest;

TEST_F(CustomActionTest, AnimatesValuesOfComponents) {
    Object& object = node->object();
    auto& widget = object.add<Widget>();
    widget.setColour({0, 0, 0, 0});
    object.setWorldRotation({0, 0, 350});
    auto& bar = object.add<ProgressBar>();
    auto& camera = object.add<Camera>();
    tween->runAction(node, WidgetColorToAction::createAction(1, {1, 0.5f, 0, 1}));
    tween->runAction(node, RotateAction::createAction(1, {0, 0, 10}));
    tween->runAction(node, ProgressBarTo::createAction(1, 1));
    tween->runAction(node, OrthographicSizeTo::createAction(1, 10));
    step(0.5f);
    EXPECT_NEAR(widget.colour().g, 0.25, 1e-6);
    // From 350 to 10 the angle runs through the numbers between them, so halfway is 180 and not 0,
    // as it would be on the shorter way round.
    EXPECT_NEAR(object.worldRotation().z, 180, 1e-2);
    EXPECT_NEAR(bar.value(), 0.5, 1e-6);
    EXPECT_NEAR(camera.orthographicSize, 7.5, 1e-5);
    playTenths(6);
    EXPECT_EQ(widget.colour(), Colour(1, 0.5f, 0, 1));
}

TEST_F(CustomActionTest, ANewFadeOfSoundTakesTheOldOnesPlace) {
    auto& music = node->object().add<AudioSource>();
    music.setVolume(1);
    tween->runAction(node, AudioVolumeAction::createAction(1, 0));
    tween->runAction(node, noting("a"));
    playTenths(5);
    // Stopping by field ends the old fade but leaves "a" running. The new fade starts from the
    // volume reached, 0.5, and is at 0.75 after half its time.
    tween->stopAllActionsByField(node, AudioVolumeAction::actionField());
    tween->runAction(node, AudioVolumeAction::createAction(1, 1));
    EXPECT_NEAR(AudioVolumeAction::getValue(*node), 0.5, 1e-6);
    playTenths(5);
    EXPECT_NEAR(music.volume(), 0.75, 1e-6);
    EXPECT_EQ(noted, "a");
}

TEST_F(CustomActionTest, FollowsItsTargetAndKeepsItsLastPlace) {
    Object& target = Object::create("target");
    target.setWorldPosition({10, 0, 0});
    UTweenActionPtr follows = MoveToTransform::createAction(1, &target);
    tween->runAction(node, follows);
    playTenths(5);
    target.setWorldPosition({20, 0, 0});
    step(0.1f);
    // The way is reckoned from the first start to the target's present place: 0.6 of 20 is 12.
    // Once the target is gone, its last place remains the goal.
    EXPECT_NEAR(node->getPosition().x, 12, 1e-4);
    target.destroy();
    playTenths(6);
    EXPECT_EQ(node->getPosition(), Vec2(20, 0));
}

TEST_F(CustomActionTest, SwingsAroundTheWayOfAnotherKind) {
    using Shaken = USinusoidalAction<MoveToTransform>;
    // Spread over the 10 units of the way this makes a quarter turn, whose sine is 1. The node
    // therefore ends the full 4 units beside its goal.
    float quarterTurnAtEnd = 10 * 1.5707964f;
    tween->runAction(node, Shaken::createAction(1, {10, 0, 0}, quarterTurnAtEnd, {0, 4, 0}));
    playTenths(11);
    EXPECT_NEAR(node->getPosition().x, 10, 1e-4);
    EXPECT_NEAR(node->getPosition().y, 4, 1e-4);
}

TEST_F(CustomActionTest, WithoutItsComponentItOnlyTakesItsTime) {
    LogCapture log;
    tween->runAction(node, AudioVolumeAction::createAction(0.2f, 0)->then(noting("a")));
    // The missing component is reported at the start, but the action still lasts its 0.2 s and
    // what follows it plays.
    EXPECT_TRUE(log.has("Component AudioSource is missing on node"));
    playTenths(4);
    EXPECT_EQ(noted, "a");
}

TEST_F(CustomActionTest, ColoursBlinkUntilStopped) {
    auto& widget = node->object().add<Widget>();
    tween->runAction(node, WidgetAnimations::createToggleColor({1, 1, 1, 1}, {0, 0, 0, 1}, 0.1f));
    std::string seen;
    for (int i = 0; i < 4; ++i) {
        step(0.1f);
        // Red alone tells the two colours apart: "b" is black, "a" is white.
        seen += widget.colour().r == 0 ? "b" : "a";
    }
    EXPECT_EQ(seen, "baba");
}

} // namespace
} // namespace framework
