/*
 * Checks the manager that advances tween actions on nodes: the order in which chained actions, end
 * listeners, callbacks and delays run, the values that actions animate, and what happens when
 * actions, nodes or managers are stopped, destroyed or fail midway. Most tests start actions that
 * add letters to one shared string, play some frames and compare it; an action that ends early
 * adds a note such as "(a stopped)". The string thus shows both what ran and in which order.
 */
#include "engine/drawing/renderer.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/log.h"
#include "framework/tweens/custom_action.h"
#include "framework/tweens/tween_test.h"

#include <gmock/gmock.h>

#include <limits>
#include <stdexcept>

namespace framework {
namespace {

using testing::FloatNear;

// Its message is what the failure test counts in the log.
void fail() { throw std::runtime_error("broken call"); }

// Calls what a test gives it whenever it is applied.
class Meddling final : public IUCustomAction {
public:
    explicit Meddling(CallbackVoid onApply) : onApply_(std::move(onApply)) {}
    void setNode(UTweenable&) override {}
    void apply(float) override { onApply_(); }
    void onStart() override {}
    UTweenAction::Field field() const override { return UTweenAction::Field(4999); }

private:
    CallbackVoid onApply_;
};

TEST_F(TweenTest, ChainsPlayInOrderAsOftenAsAsked) {
    struct Case {
        const char* played;
        UTweenActionPtr chain;
    };
    // Each letter takes a tenth, so 8 tenths give "a" and seven times "b". A count of 0 still
    // plays once. Repeat works from the last action of a chain: "a" repeated three times and then
    // followed by "b" plays just "ab".
    for (const Case& c : {
             Case{"abc", noting("a")->then(noting("b"))->then(noting("c"))},
             Case{"abcd", noting("a")->then(noting("b")->then(noting("c")))->then(noting("d"))},
             Case{"ababab", Repeat(noting("a")->then(noting("b")), 3)},
             Case{"ab", Repeat(noting("a")->then(noting("b")), 0)},
             Case{"ab", Repeat(noting("a"), 3)->then(noting("b"))},
             Case{"caaa", noting("c")->then(Repeat(noting("a"), 3))},
             Case{"abbbbbbb", noting("a")->then(RepeatForever(noting("b")))},
             Case{"af", RepeatForever(noting("a")->then(CallFunc(notes("f"))))},
             Case{"fgab", CallFunc(notes("f"))
                              ->then(CallFunc(notes("g")))
                              ->then(noting("a"))
                              ->then(noting("b"))},
         }) {
        // Clearing comes after the stop that ended the case before, because stopping an endless
        // chain adds its own note.
        noted.clear();
        tween->runAction(node, c.chain);
        playTenths(8);
        EXPECT_EQ(noted, c.played);
        tween->stopAllActions(node);
    }
}

TEST_F(TweenTest, ActionsThatEndTogetherEndInTheirOrderAndCallBackAfterwards) {
    for (std::string letter : {"a", "b"}) {
        UTweenActionPtr action = noting(letter);
        action->_callback = notes("(" + letter + " calls)");
        tween->runAction(node, action->then(CallFunc(notes("(behind " + letter + ")"))));
    }
    tween->delayTime(0, notes("(delay)"));
    EXPECT_EQ(noted, "");
    step(0.1f);
    // Each action ends together with the calls chained behind it before the next one ends. The
    // _callback of every ended action waits until all have ended, and the delays come last.
    EXPECT_EQ(noted, "a(behind a)b(behind b)(a calls)(b calls)(delay)");
}

TEST_F(TweenTest, AnimatesEveryValueOfANode) {
    Object& object = node->object();
    object.setLocalPosition({10, 20, 30});
    object.setLocalScale({1, 1, 5});
    object.setLocalRotation({0, 0, 350});
    auto& renderer = object.add<SpriteRenderer>();
    renderer.colour = {0, 0, 0, 0.5f};
    auto& widget = object.add<SpriteWidget>();
    widget.setColour({0, 0.3f, 0.6f, 1});
    auto& bar = object.add<ProgressBar>();
    for (const UTweenActionPtr& action :
         {MoveTo(1, {20, 0}), ScaleTo(1, {3, 0}), RotateTo(1, 370), ColorToSprite(1, 1),
          ColorToSprite2D(1, 1), FadeToSprite(1, 1), ProgressTo(1, 0.8f)}) {
        tween->runAction(node, action);
    }
    step(0.5f);
    // Halfway from (10, 20) to (20, 0). Actions for two axes leave z alone, here and for the
    // scale.
    EXPECT_EQ(object.localPosition(), Vec3(15, 10, 30));
    EXPECT_EQ(object.localScale(), Vec3(2, 0.5f, 5));
    EXPECT_NEAR(node->getRotation(), 360, 1e-3);
    EXPECT_THAT(renderer.colour.g, FloatNear(0.5f, 1e-6f));
    EXPECT_THAT(renderer.colour.a, FloatNear(0.75f, 1e-6f));
    // Blue started at 0.6 and would be at 0.8 if it were eased by itself. One grey value, begun at
    // red's 0, is written instead.
    EXPECT_THAT(widget.colour().b, FloatNear(0.5f, 1e-6f));
    EXPECT_THAT(bar.value(), FloatNear(0.4f, 1e-6f));
    playTenths(6);
    EXPECT_EQ(object.localPosition(), Vec3(20, 0, 30));
    // The node remembers the angle as it was asked for, beyond a full turn, while the object's own
    // rotation reads 10. So -1080 below really turns three times and ends at -710.
    EXPECT_EQ(node->getRotation(), 370);
    EXPECT_THAT(object.localRotation().z, FloatNear(10, 1e-3f));
    EXPECT_EQ(widget.colour(), Colour(1, 1, 1, 1));

    // Each pass starts where the last one ended: three times 5 is 15.
    tween->runAction(node, Repeat(MoveBy(0.1f, {0, 5}), 3));
    tween->runAction(node, RotateBy(0.3f, -1080));
    tween->runAction(node, FadeToWidget(0.3f, 0.25f));
    playTenths(4);
    EXPECT_EQ(node->getPosition(), Vec2(20, 15));
    EXPECT_EQ(node->getRotation(), -710);
    EXPECT_EQ(node->getAlphaWidget(), 0.25f);
}

TEST_F(TweenTest, EasesAndArcsReachTheEndExactly) {
    tween->runAction(node, Ease(Easing::EaseOutBack(), ScaleTo(1, {0.1f, 0.7f})));
    tween->runAction(node, MoveToBezier(1, {50, 80}, {100, 0}));
    step(0.5f);
    // At half time EaseOutBack is at 1.06, so the scale is 1 - 0.9 * 1.06 = 0.046, already past
    // its goal of 0.1.
    EXPECT_LT(node->getScale().x, 0.1f);
    EXPECT_EQ(node->getPosition(), Vec2(50, 80));
    playTenths(6);
    EXPECT_EQ(node->getScale(), Vec2(0.1f, 0.7f));
    EXPECT_EQ(node->getPosition(), Vec2(100, 0));
}

TEST_F(TweenTest, MovesAWidgetWithItsAnchors) {
    Object& frame = Object::create("frame");
    frame.add<Widget>();
    Object& object = Object::create("anchored", &frame);
    auto& widget = object.add<Widget>();
    widget.fill(frame);
    widget.setAnchorUpdate(AnchorUpdate::Always);
    auto& anchored = object.add<UTweenable>();
    // Anchors that are applied all the time would pull the widget back to its frame. In this mode
    // the move must still hold in the frames after its end.
    anchored.AnchoredUIWidgetMode = true;
    tween->runAction(&anchored, MoveTo(0.1f, {30, 0}));
    playTenths(3);
    EXPECT_EQ(object.localPosition().x, 30);
}

TEST_F(TweenTest, StoppedActionsNeitherCallBackNorGoOn) {
    auto start = [&](std::string letter, UTweenActionPtr action, int tag) {
        action->_callback = notes("never");
        action->onEnd.AddListener([this, letter](bool) { noted += letter; });
        tween->runAction(node, action->then(CallFunc(notes("never"))), tag);
    };
    start("a", MoveTo(0.1f, {10, 0}), 1);
    start("b", ScaleTo(0.1f, 2), 2);
    start("c", RotateTo(0.1f, 90), 3);
    tween->stopAllActionsByTag(node, 2);
    tween->stopAllActionsByField(node, UTweenAction::Position);
    // The end listener hears of a stop at once and in the order of the stops: "b" by its tag, then
    // "a" by its field. Neither _callback nor the chained call runs.
    EXPECT_EQ(noted, "ba");
    tween->stopAllActions(node);
    playTenths(2);
    EXPECT_EQ(noted, "bac");
    EXPECT_EQ(node->getPosition(), Vec2(0, 0));
    // Null is accepted and does nothing.
    tween->stopAllActions(nullptr);
}

TEST_F(TweenTest, ARepeatEndsAfterThePassInWhichItIsToldSo) {
    UTweenActionPtr pulse = RepeatForever(noting("a")->then(noting("b")));
    tween->runAction(node, pulse);
    playTenths(3);
    // The flag sits on the last action of the chain. After three tenths the second pass has played
    // "a", so "b" still comes. The flag stays off, which is why the second run plays one pass.
    getLastAction(pulse)->_repeateForever = false;
    playTenths(3);
    EXPECT_EQ(noted, "abab");
    tween->runAction(node, pulse); // an action may be used again
    playTenths(3);
    EXPECT_EQ(noted, "ababab");
}

TEST_F(TweenTest, AFailureHoldsUpNothingElse) {
    LogCapture log;
    UTweenActionPtr broken = noting("a");
    broken->onEnd.AddListener([](bool) { fail(); });
    broken->_callback = fail;
    tween->runAction(node, broken->then(CallFunc(fail))->then(CallFunc(notes("(behind a)"))));
    // Its advance fails, so it can't end well.
    UTweenActionPtr worse = createCustomAction(0.1f, std::make_shared<Meddling>(fail));
    worse->onEnd.AddListener([this](bool success) { noted += success ? "" : "(worse stopped)"; });
    tween->runAction(node, worse->then(CallFunc(notes("never"))));
    // Its follower animates what the node doesn't have.
    tween->runAction(node, noting("b")->then(ProgressTo(1, 1)));
    tween->delayTime(0.1f, notes("(delay)"));
    step(0.1f);
    EXPECT_EQ(noted, "(worse stopped)a(behind a)b(delay)");
    // The four are the end listener, the chained call and the _callback of "a", and the advance of
    // the worse action.
    EXPECT_EQ(log.count("broken call"), 4);
    EXPECT_TRUE(log.has("node has no ProgressBar"));
    // An action that can't start throws to its caller when it is run directly, but is merely
    // logged when it follows another.
    EXPECT_THROW(tween->runAction(node, FadeToSprite(1, 1)), std::runtime_error);
}

TEST_F(TweenTest, WhatEndsMayStopAndStartOthers) {
    UTweenActionPtr second = noting("b");
    second->_callback = notes("never");
    UTweenActionPtr first = noting("a");
    first->onEnd.AddListener([&](bool) {
        tween->stopAllActions(node);
        // Makes the node's list grow while the manager is still working through it.
        for (int i = 0; i < 100; ++i) {
            tween->runAction(node, DelayTime(1));
        }
        tween->runAction(node, noting("c"));
    });
    tween->runAction(node, first);
    tween->runAction(node, second);
    step(0.1f);
    // "b" was due in the same step, but the stop came first, so it counts as stopped. "c" was
    // started during the step and gets its time from the next one.
    EXPECT_EQ(noted, "a(b stopped)");
    step(0.1f);
    EXPECT_EQ(noted, "a(b stopped)c");
}

TEST_F(TweenTest, AnActionMayStopItselfWhileItAdvances) {
    tween->runAction(node, createCustomAction(1, std::make_shared<Meddling>([this] {
                                                  tween->stopAllActions(node);
                                                  // Runs after the stop and still uses the captured
                                                  // pointer, so the action must live until apply()
                                                  // returns.
                                                  noted += "a";
                                              })));
    playTenths(3);
    EXPECT_EQ(noted, "a");
}

TEST_F(TweenTest, StartingARunningActionAgainBeginsAnew) {
    UTweenActionPtr action = noting("a", 0.3f);
    tween->runAction(node, action);
    playTenths(2);
    tween->runAction(node, action);
    playTenths(2);
    // Four tenths have passed, but only two since the new start. The restart isn't reported as a
    // stop either.
    EXPECT_EQ(noted, "");
    playTenths(2);
    EXPECT_EQ(noted, "a");
    // The action was listed once, not once for each start.
    EXPECT_TRUE(node->_actions.empty());
}

TEST_F(TweenTest, ActionsEndWithTheirNode) {
    tween->runAction(node, noting("a", 1)->then(noting("never")));
    step(0.1f);
    node->object().destroy();
    step(0.1f);
    EXPECT_EQ(noted, "(a stopped)");
    // The node is gone, so this has no effect.
    tween->runAction(node, noting("never"));

    // One that was never active gets no word of its end.
    Object& hidden = Object::create("hidden");
    hidden.setActive(false);
    tween->runAction(&hidden.add<UTweenable>(), noting("b", 1));
    hidden.destroy();
    // The manager has to notice by itself that the hidden node is gone, and then reports "b" as
    // stopped.
    playTenths(20);
    EXPECT_EQ(noted, "(a stopped)(b stopped)");
}

// As coins do: they fly, shrink meanwhile, go, and report.
TEST_F(TweenTest, CallsBehindTheRemovalOfANodeStillCome) {
    tween->runAction(
        node, MoveTo(0.1f, {10, 0})->then(RemoveFromParent())->then(CallFunc(notes("(landed)"))));
    tween->runAction(node, ScaleTo(0.1f, 0)->then(CallFunc(notes("(shrunk)"))));
    tween->runAction(node, noting("a", 1));
    step(0.1f);
    EXPECT_FALSE(node);
    // The removal happens in the step in which both short actions end. Their chained calls still
    // run, and only the unfinished "a" is stopped.
    EXPECT_EQ(noted, "(landed)(shrunk)(a stopped)");
}

TEST_F(TweenTest, StandsStillWhileDisabledAndGoesWithoutAWord) {
    tween->runAction(node, noting("a"));
    tween->setEnabled(false);
    // No time passes for actions while the manager is disabled.
    playTenths(3);
    EXPECT_EQ(noted, "");
    tween->setEnabled(true);
    step(0.1f);
    EXPECT_EQ(noted, "a");
    tween->runAction(node, noting("b"));
    tween->delayTime(0, notes("never"));
    tween->object().destroy();
    playTenths(3);
    node->object().destroy();
    step(0.1f);
    // Once the manager is destroyed, neither the running action, the delay nor the later end of
    // the node is reported.
    EXPECT_EQ(noted, "a");
}

TEST_F(TweenTest, TwoManagersOfOneNodeAreReported) {
    LogCapture log;
    auto& other = Object::create("other").add<UTweenManager>();
    tween->runAction(node, noting("a"));
    other.runAction(node, noting("b"));
    EXPECT_TRUE(log.has("Animation one Tweenable in different managers=node"));
    other.stopAllActions(node);
    playTenths(2);
    // Stopping through one manager ends the other's action on this node as well, so "a" doesn't
    // reach its end.
    EXPECT_EQ(noted, "(b stopped)(a stopped)");
}

TEST_F(TweenTest, ATimeThatIsNoNumberNeverPasses) {
    LogCapture log;
    tween->runAction(node, MoveTo(std::numeric_limits<float>::quiet_NaN(), {10, 0}));
    EXPECT_TRUE(log.has("UTweenable: NaN time passed"));
    tween->delayTime(std::numeric_limits<float>::quiet_NaN(), notes("never"));
    EXPECT_TRUE(log.has("UTweenManager: NaN time passed"));
    // Comparisons with NaN are false, so the end is never found to be reached. The node already
    // stands at its goal, yet the action stays in the list.
    playTenths(3);
    EXPECT_EQ(node->getPosition(), Vec2(10, 0));
    EXPECT_EQ(node->_actions.size(), 1);
    EXPECT_EQ(noted, "");
}

} // namespace
} // namespace framework
