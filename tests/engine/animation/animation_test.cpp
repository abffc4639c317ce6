/*
 * Checks clips played by a ClipRenderer, states run by an Animator and bursts of Particles. The
 * fixture registers a small figure, "aim", whose numbers are chosen so that poses can be reckoned
 * by hand; `findClip` then finds its clips as "aim:hit" and "aim:idle". The animator's tests build
 * on the same figure but move a plain object named like one of its parts. Time passes in one frame
 * with `pass` and over many with `play`, which matters where a test counts frames.
 */
#include "engine/animation/animator.h"
#include "engine/animation/clip_view.h"
#include "engine/animation/particles.h"
#include "engine/drawing/draw_list.h"
#include "engine/objects/field_kinds.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

class AnimationTest : public EngineTest {
public:
    AnimationTest() {
        platform().resources->replace("sprites/dot.svg", R"(<svg width="10" height="10"/>)");
        // "hit" turns the icon by 90 degrees in 0.4 seconds and doubles its size halfway; "idle"
        // moves only the mark. The mark hangs on the icon, 20 to its right, and is the only part
        // with a sprite.
        platform().resources->replace("figures/aim.json", R"({
            "size": [100, 100],
            "parts": [
                { "name": "icon", "position": [10, 0] },
                { "name": "mark", "parent": "icon", "position": [20, 0], "sprite": "dot" }
            ],
            "clips": {
                "hit": { "length": 0.4, "icon": { "rotation": [[0, 0], [0.4, 90]], "scale": [[0, 1], [0.2, 2], [0.4, 1]] } },
                "idle": { "length": 1, "mark": { "position": [[0, 0, 0], [0.5, 0, 10], [1, 0, 0]] } }
            }
        })");
    }
    // Whole frames without the rounding of sixtieths.
    void pass(float seconds) { step(seconds); }
};

TEST_F(AnimationTest, AClipEndsAsItWasAskedTo) {
    struct Case {
        const char* name;
        const char* clip;
        int times;
        std::vector<int> endedInFrame;
    };
    const Case cases[] = {
        {"once", "aim:hit", 1, {4}},
        {"three times", "aim:hit", 3, {12}},
        {"a clip that isn't there", "aim:jump", 1, {0}},
        {"a figure that isn't there", "nobody:hit", 1, {0}},
    };
    for (const Case& one : cases) {
        auto& view = Object::create("view").add<ClipRenderer>();
        view.setClip(findClip(one.clip));
        std::vector<int> ended;
        int frame = 0;
        view.play(one.times, [&] { ended.push_back(frame); });
        for (frame = 1; frame <= 20; ++frame) {
            // A little more than a tenth, so that rounding can't delay the end by a frame: 4
            // frames make 0.4004 seconds for a clip of 0.4, and 12 make 1.2012 for three rounds. A
            // missing clip ends within `play` itself, in frame 0.
            pass(0.1001f);
        }
        EXPECT_EQ(ended, one.endedInFrame) << one.name;
    }
}

TEST_F(AnimationTest, TheNextClipMayBeginWhereTheLastOneEnds) {
    auto& view = Object::create("view").add<ClipRenderer>();
    view.setClip(findClip("aim:hit"));
    // The callback sets a new clip while the old one is just ending, and the view must not clear
    // afterwards what was started here.
    view.playOnce([&] {
        view.setClip(findClip("aim:idle"));
        view.playLooped();
    });
    play(3);
    EXPECT_EQ(view.clip().name(), "idle");
    EXPECT_TRUE(view.isPlaying());

    view.playOnce([] { FAIL() << "what is replaced ends without a word"; });
    view.setClip(findClip("aim:hit"));
    play(3);
}

TEST_F(AnimationTest, PartsFollowTheirParents) {
    SkeletalClip hit = findClip("aim:hit");
    std::vector<JointedFigure::Pose> poses = hit.figure()->restingPoses();
    auto centreOfMark = [&](float time) {
        hit.pose(time, poses);
        DrawList list;
        hit.figure()->draw(Painter(list, {}, {}), poses, {});
        // Corners 0 and 2 of the quad lie opposite each other, so their middle is the centre of
        // the mark.
        return (list.vertices()[0].position + list.vertices()[2].position) / 2;
    };
    // At the start 10 + 20 = 30. At the end the arm of 20 points along y from the icon at (10, 0),
    // which gives (10, 20). At 0.2 the scale of 2 makes the arm 40 long.
    EXPECT_NEAR(distance(centreOfMark(0), Vec2{30, 0}), 0, 1e-3);
    EXPECT_NEAR(distance(centreOfMark(0.4f), Vec2{10, 20}), 0, 1e-3) << "turned by a quarter";
    EXPECT_NEAR(distance(centreOfMark(0.2f), Vec2{10, 0}), 40, 1e-3) << "and larger on the way";
}

struct Diary : StateBehaviour {
    std::vector<std::string> lines;
    void onStateEnter(Animator&) override { lines.push_back("enter"); }
    void onStateUpdate(Animator&) override { lines.push_back("update"); }
    void onStateExit(Animator&) override { lines.push_back("exit"); }
};

class AnimatorTest : public AnimationTest {
public:
    AnimatorTest() {
        animator.states = {
            {.name = "Idle", .clip = findClip("aim:idle")},
            {.name = "Hit", .clip = findClip("aim:hit"), .next = "Idle", .fade = 0.2f},
            {.name = "Done", .clip = findClip("aim:hit"), .once = true}};
        // Binds the diary to one state; it hears nothing of the others.
        diary.state = "Hit";
        // A frame without length brings the animator into its first state before the test begins.
        step(0);
    }
    bool is(std::string_view state) const {
        return animator.currentState() == Animator::hash(state);
    }

    Object& object = Object::create("icon");
    Animator& animator = object.add<Animator>();
    Diary& diary = object.add<Diary>();
};

TEST_F(AnimatorTest, AStateReturnsByItselfAndTellsItsBehaviours) {
    EXPECT_TRUE(is("Idle"));
    animator.play("Hit");
    EXPECT_TRUE(is("Hit"));
    pass(0.25f);
    EXPECT_FALSE(animator.isInTransition());
    // Now 0.5 seconds have passed, more than the 0.4 of the clip, so the animator has gone on to
    // Idle and is fading. The next 0.25 exceed the fade of 0.2.
    pass(0.25f);
    EXPECT_TRUE(is("Idle"));
    EXPECT_TRUE(animator.isInTransition());
    pass(0.25f);
    EXPECT_FALSE(animator.isInTransition());
    EXPECT_THAT(diary.lines, ElementsAre("enter", "update", "update", "exit"));
}

TEST_F(AnimatorTest, WithoutAFigureItMovesObjects) {
    object.setLocalPosition({100, 0});
    animator.play("Done");
    pass(0.2f);
    // The object is called "icon", like the part, and so takes that part's movement: scale 2 at
    // 0.2 seconds.
    EXPECT_FLOAT_EQ(object.localScale().x, 2);
    pass(9);
    EXPECT_FLOAT_EQ(object.localRotation().z, 90) << "it stops at its end";
    animator.crossFade("Idle", 0.2f);
    pass(0.1f);
    // "idle" doesn't turn the icon, so the fade leads from 90 to 0 and is at 45 after half of its
    // 0.2 seconds.
    EXPECT_NEAR(object.localRotation().z, 45, 0.01) << "halfway from one pose to the other";
}

TEST_F(AnimatorTest, AParameterCanSetTheSpeed) {
    animator.states[0].speedParameter = "WalkSpeed";
    pass(1);
    // A parameter that hasn't been set counts as 0, so the clip stands still. At 0.25 one second
    // covers a quarter of the clip, which is one second long.
    EXPECT_EQ(animator.currentShare(), 0);
    animator.setParameter("WalkSpeed", 0.25f);
    pass(1);
    EXPECT_FLOAT_EQ(animator.currentShare(), 0.25f);
    animator.play("Idle", 0.9f);
    EXPECT_FLOAT_EQ(animator.currentShare(), 0.9f);
}

TEST_F(AnimationTest, ABurstOfParticlesCleansUpAfterItself) {
    Ref<Object> object = &Object::create("dust");
    auto& dust = object->add<Particles>();
    dust.sprite = std::make_shared<Sprite>("dust", Image(4, 4));
    dust.duration = 0.2f;
    dust.count = 12;
    dust.lifetime = 0.5f;
    float chance = globalRandom().value();
    // Sets the sequence back to where `chance` was drawn, which holds because the test begins with
    // the same seed. Any number the particles took from it would shift the one compared below.
    seedGlobalRandom(1);
    play(0.3f);
    EXPECT_EQ(globalRandom().value(), chance) << "what is only seen leaves the game's chance alone";
    DrawList list;
    Painter painter(list, {}, {});
    dust.draw(painter);
    // Four corners for each of the 12 particles, all of them born by now and none gone.
    EXPECT_EQ(list.vertices().size(), 4 * 12);
    // The last particle may live until 0.2 + 0.5 = 0.7 seconds: the object is still there at 0.6
    // and gone at 0.8. After that `dust` must not be touched; the Ref can still be asked.
    play(0.3f);
    EXPECT_TRUE(object);
    play(0.2f);
    EXPECT_FALSE(object);
}

TEST_F(AnimatorTest, ABehaviourMaySendItToAStateWithoutAClip) {
    struct Escape : StateBehaviour {
        // Changes the state in the middle of the animator's own update, which must then cope with
        // a state that has no clip to go on with.
        void onStateUpdate(Animator& animator) override { animator.play("Empty"); }
    };
    animator.states.push_back({.name = "Empty"});
    object.add<Escape>().state = "Hit";
    animator.play("Hit");
    pass(0.1f);
    EXPECT_TRUE(is("Empty"));
}

TEST_F(AnimationTest, AnEndlessSpeedEndsWhatEndsAndHarmsNoLoop) {
    auto& view = Object::create("view").add<ClipRenderer>();
    // The time reached is infinite after one frame. A loop has no end and must neither stop nor
    // search for its place forever, while three rounds are over at once.
    view.speed = std::numeric_limits<float>::infinity();
    view.setClip(findClip("aim:hit"));
    view.playLooped();
    pass(0.1f);
    EXPECT_TRUE(view.isPlaying());
    view.play(3);
    pass(0.1f);
    EXPECT_FALSE(view.isPlaying());
}

} // namespace
