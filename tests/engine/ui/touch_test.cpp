/*
 * Checks which object a touch finds and what buttons, click areas and drag items make of it. Some
 * tests ask touchedObject directly, while others send presses, drags and releases through the
 * input and count the clicks that arrive. A click needs a press and a release that belong
 * together, and dragging, switching off or destroying the object in between prevents it. Positions
 * are mostly given from the middle of the screen, where root is, and turned into pixels by
 * touched() or pixelOf().
 */
#include "engine/ui/button.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_test.h"
#include "engine/ui/ui_tree.h"

using namespace engine;

namespace {

class TouchTest : public UiTest {
public:
    Widget& addTouchable(Object& parent, Vec2 place = {}, int depth = 0) {
        Widget& widget = add(parent, place);
        widget.setDepth(depth);
        widget.object().add<BoxCollider>();
        return widget;
    }
    Panel& addPanel(int depth) {
        Panel& panel = Object::create("panel", &root).add<Panel>();
        panel.setDepth(depth);
        return panel;
    }
    // Takes a place relative to the middle of the screen, while touchedObject wants pixels from
    // its corner.
    const Object* touched(Vec2 place) const { return touchedObject(place + screen().size / 2); }
};

TEST_F(TouchTest, TheUppermostOneIsTouched) {
    // A depth of -5 in a panel of depth 2 wins against 100 in the root's panel, since widgets are
    // compared only within a panel.
    const Object& deepInHighPanel = addTouchable(addPanel(2).object(), {}, -5).object();
    Widget& highInRoot = addTouchable(root, {}, 100);
    EXPECT_EQ(touched({}), &deepInHighPanel) << "the panel's depth counts first";
    deepInHighPanel.parent()->setActive(false);
    EXPECT_EQ(touched({}), &highInRoot.object());

    Object& child = addTouchable(highInRoot.object(), {}, 100).object();
    EXPECT_EQ(touched({}), &child) << "among equal depths the tree counts";
    child.destroy();
    EXPECT_EQ(touched({}), &highInRoot.object()) << "in the same frame";

    highInRoot.object().find<BoxCollider>()->setEnabled(false);
    EXPECT_EQ(touched({}), nullptr);
}

TEST_F(TouchTest, AColliderWithoutAWidgetStandsWithTheLowestOneBelowIt) {
    Object& group = Object::create("group", &root);
    // The group has a collider of 300 by 300 but no widget. Of the depths 5 and 6 below it, it
    // takes 5: it stays under the inner widget at 6 and above the outer one at 4, which it covers
    // at x = 100.
    group.add<BoxCollider>().size = {300, 300};
    add(group).setDepth(5);
    const Object& inside = addTouchable(group, {}, 6).object();
    const Object& outside = addTouchable(root, {100, 0}, 4).object();
    EXPECT_EQ(touched({}), &inside);
    EXPECT_EQ(touched({100, 0}), &group);
    group.setActive(false);
    EXPECT_EQ(touched({100, 0}), &outside);
}

TEST_F(TouchTest, WhatIsScaledToNothingCantBeTouched) {
    Object& object = addTouchable(root).object();
    // A scale of 0 on even one axis can't be inverted to bring the touch into the object's own
    // space, so such an object must count as not hit.
    for (Vec3 scale : {Vec3{0, 0, 1}, Vec3{0, 1, 1}}) {
        object.setLocalScale(scale);
        EXPECT_EQ(touched({300, 200}), nullptr);
        EXPECT_EQ(touched({10, 10}), nullptr);
    }
}

TEST_F(TouchTest, ClippedPartsCantBeTouched) {
    Panel& panel = addPanel(1);
    // The region reaches from 0 to 40 across, so the test points at -20 and 20 lie on either side
    // of its left edge.
    panel.setClipRegion({20, 0}, {40, 200}); // the right part of the widget
    const Object& object = addTouchable(panel.object()).object();
    struct Case {
        Clipping clipping;
        bool left;
        bool right;
    };
    for (Case one : {Case{Clipping::None, true, true}, Case{Clipping::Inside, false, true},
                     Case{Clipping::Outside, true, false}}) {
        panel.setClipping(one.clipping);
        EXPECT_EQ(touched({-20, 0}) == &object, one.left) << enumName(one.clipping);
        EXPECT_EQ(touched({20, 0}) == &object, one.right) << enumName(one.clipping);
    }

    panel.setClipping(Clipping::None);
    // find returns a pointer, and [0] is the panel it points to. Its region from 180 to 220 leaves
    // out the point at 20, although the inner panel no longer clips.
    Panel& outer = root.find<Panel>()[0];
    outer.setClipping(Clipping::Inside);
    outer.setClipRegion({200, 0}, {40, 200});
    EXPECT_EQ(touched({20, 0}), nullptr) << "a panel is clipped by those around it";
}

TEST_F(TouchTest, AButtonIsClickedThroughTheScreenAndNotWhileItIsOff) {
    Object& cover = addTouchable(root, {}, -1).object();
    int clicks = 0;
    int coverClicks = 0;
    cover.add<ClickArea>().clicked.AddListener([&] { ++coverClicks; });
    Button& button = addTouchable(root, {300, 200}).object().add<Button>();
    button.clicked.AddListener([&] { ++clicks; });
    step();

    click(button.object());
    EXPECT_EQ(clicks, 1);

    press(pixelOf(button.object()));
    // Neither the button that was pressed nor the cover below the release may count this, so the
    // sum stays at 1.
    release(pixelOf(cover));
    EXPECT_EQ(clicks + coverClicks, 1) << "released elsewhere";

    button.setEnabled(false);
    // This puts the button right over the cover, so that a click at one place could reach either
    // of them.
    button.object().setLocalPosition({});
    click(button.object());
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(coverClicks, 1) << "what is off lets clicks through";
    button.setEnabled(true);
    // A click that follows closely on another may be refused by an object that was not there
    // before, so some time has to pass first.
    play(0.4f);
    click(button.object());
    EXPECT_EQ(clicks, 2);
}

// That is where many a finger goes.
TEST_F(TouchTest, WhatHangsOverAButtonIsPressedWithIt) {
    Object& button = addTouchable(root).object();
    button.add<Button>();
    // With this set, the button can also be touched on the pictures of its children, as long as
    // they show something.
    button.find<BoxCollider>()->withPictures = true;
    // The badge is 40 wide around (50, 50) and so reaches from 30 to 70 on both axes. (60, 60) and
    // (60, 40) lie on it, (-60, 40) does not.
    auto& badge = add<SpriteWidget>(button, {50, 50});
    badge.setSize(40, 40);
    step();
    EXPECT_EQ(touched({60, 60}), nullptr) << "it shows nothing";
    badge.setSprite(std::make_shared<Sprite>("badge", Image(40, 40)));
    EXPECT_EQ(touched({60, 60}), &button);
    EXPECT_EQ(touched({60, 40}), &button);
    EXPECT_EQ(touched({-60, 40}), nullptr);
    const Object& neighbour = addTouchable(root, {100, 60}).object();
    EXPECT_EQ(touched({60, 60}), &neighbour) << "it takes nothing from others";
    button.find<Button>()->setEnabled(false);
    // The point lies on the badge, which answers for the button only while the button is on.
    EXPECT_EQ(touched({40, 60}), nullptr);
}

TEST_F(TouchTest, AButtonThatFliesAwayFromUnderAFingerIsClicked) {
    int clicks = 0;
    Button& button = addTouchable(root).object().add<Button>();
    button.clicked.AddListener([&] { ++clicks; });
    Vec2 middle = pixelOf(root);
    press(middle);
    button.object().setLocalPosition({300, 0});
    // The button is gone from here, but the finger has moved only 20 from where it pressed, so the
    // click still counts.
    release(middle + Vec2{20, 0});
    EXPECT_EQ(clicks, 1);

    press(pixelOf(button.object()));
    button.object().setLocalPosition({});
    // Here the finger went from 300 to 100. It has left the place of the press and is not on the
    // button at its new place either.
    release(middle + Vec2{100, 0});
    EXPECT_EQ(clicks, 1) << "this one has left it";
}

TEST_F(TouchTest, TheFaceOfAButtonGoesDownWithItAndComesUpAgain) {
    Object& object = addTouchable(root).object();
    Label& caption = add<Label>(object);
    caption.fill(object);
    Button& button = object.add<Button>();
    // The face is also anchored to the button by fill(), so the press has to move it in spite of
    // its anchors.
    button.face = &caption.object();
    button.disabled.outline = Colour::fromBytes(9, 9, 9);
    step();
    press(pixelOf(object));
    EXPECT_EQ(caption.object().localPosition().y, -button.pressDepth);
    release(pixelOf(object));
    EXPECT_EQ(caption.object().localPosition().y, 0);

    press(pixelOf(object));
    // Switching off during a press has to undo the press as well, for the face would otherwise
    // stay down.
    button.setEnabled(false);
    caption.updateAnchors();
    EXPECT_EQ(caption.object().localPosition().y, 0);
    EXPECT_EQ(caption.outlineColour(), button.disabled.outline);
}

// One tap can be over before the next frame begins.
TEST_F(TouchTest, AQuickTapIsAPressAndThenARelease) {
    Button& button = addTouchable(root).object().add<Button>();
    int clicks = 0;
    button.clicked.AddListener([&] { ++clicks; });
    // Two whole taps arrive before a single frame runs. The input has to keep the four events in
    // order and play them out over later frames; keeping only the latest state would lose the
    // taps.
    for (int i = 0; i < 2; ++i) {
        input().touch(0, TouchPhase::Began, pixelOf(root));
        input().touch(0, TouchPhase::Ended, pixelOf(root));
    }
    for (int i = 0; i < 5; ++i) {
        step();
    }
    // The same with the mouse, so two clicks by finger and two by mouse make four.
    for (int i = 0; i < 2; ++i) {
        input().pressMouse(true, pixelOf(root));
        input().pressMouse(false, pixelOf(root));
    }
    for (int i = 0; i < 8; ++i) {
        step();
    }
    EXPECT_EQ(clicks, 4);
}

TEST_F(TouchTest, TheMapLearnsWhatIsAboveIt) {
    const Object& object = addTouchable(root).object();
    Vec2 elsewhere = pixelOf(root) + Vec2{500, 0};
    press(pixelOf(object));
    EXPECT_EQ(uiTouches().objectBelow(), &object);
    release(pixelOf(object));
    EXPECT_EQ(uiTouches().objectBelow(), &object) << "the frame of the release still belongs to it";
    step();
    EXPECT_EQ(uiTouches().objectBelow(), nullptr);
    // A press beside the interface finds no object, but the touch still has a point in the world,
    // here 500 to the right of the middle.
    press(elsewhere);
    EXPECT_EQ(uiTouches().objectBelow(), nullptr);
    EXPECT_EQ(uiTouches().worldPoint().xy(), (Vec2{500, 0}));
}

struct Carried : DragItem {
    // Stays null until something is dropped, and is null too if a drop found nothing below.
    const Object* droppedOn = nullptr;
    void onDropped(Object* below) override { droppedOn = below; }
};

TEST_F(TouchTest, ADragItemFollowsTheFingerAndLearnsWhereItFell) {
    const Object& basket = addTouchable(root, {400, 0}, -1).object();
    Carried& item = addTouchable(root).object().add<Carried>();
    Vec2 start = pixelOf(root);
    press(start);
    // Four pixels are too few to begin a drag, while the 40 of the next move are enough.
    drag(start + Vec2{4, 0});
    EXPECT_FALSE(item.isDragging()) << "fingers tremble";
    drag(start + Vec2{40, 0});
    drag(start + Vec2{400, 10});
    EXPECT_EQ(item.object().worldPosition(), (Vec3{400, 10}));
    release(start + Vec2{400, 10});
    // The item itself is under the finger at the release, so it has to be left out when looking
    // for what lies below.
    EXPECT_EQ(item.droppedOn, &basket);
}

TEST_F(TouchTest, ADestroyedObjectHearsNoMore) {
    Object& object = addTouchable(root).object();
    object.add<Button>().clicked.AddListener([] { FAIL(); });
    press(pixelOf(root));
    // The release still arrives, but the button that was pressed no longer exists and its listener
    // must not run.
    object.destroy();
    release(pixelOf(root));
}

// They cover the screen, and closed the pop-up at every swipe.
TEST_F(TouchTest, ASwipeOverADarkCoverIsNoClick) {
    int clicks = 0;
    Widget& cover = addTouchable(root);
    cover.setSize(1920, 1080);
    cover.object().add<ClickArea>().clicked.AddListener([&] { ++clicks; });
    Vec2 start = pixelOf(root);
    press(start);
    drag(start + Vec2{300, 0});
    // The finger comes back to where it began, so it is the way it went that rules out the click,
    // not where it ended.
    release(start);
    EXPECT_EQ(clicks, 0);
    press(start);
    // A movement of 15 is still within what a click allows.
    release(start + Vec2{15, 0});
    EXPECT_EQ(clicks, 1) << "fingers tremble";
}

TEST_F(TouchTest, AColliderThatTheLayoutSwitchedOffStaysOff) {
    Object& object = Object::create("button", &root);
    object.setActive(false);
    add(object).object().setParent(&root);
    object.add<Widget>();
    BoxCollider& collider = object.add<BoxCollider>();
    // Switched off before the button is added, as a layout may do it. Neither adding the button
    // nor activating the object may switch it on.
    collider.setEnabled(false);
    Button& button = object.add<Button>();
    object.setActive(true);
    EXPECT_FALSE(collider.enabled());

    object.setActive(false);
    // Only an explicit change of the button sets the collider, and this has to work while the
    // object is inactive.
    button.setEnabled(false);
    button.setEnabled(true);
    EXPECT_TRUE(collider.enabled()) << "it follows the button, also while nobody sees it";
}

// A long press lifts a building.
struct LiftedLater : Carried {
    // Left empty so that moving the finger never starts the drag; the update does it instead, in a
    // frame of its own.
    void onDragRequested() override {}
    void onUpdate() override { startDragging(); }
};

TEST_F(TouchTest, AnItemTakenInAnUpdateIsDroppedAndNotClicked) {
    const Object& ground = addTouchable(root, {}, -1).object();
    LiftedLater& item = addTouchable(root).object().add<LiftedLater>();
    item.object().add<Button>().clicked.AddListener([] { FAIL(); });
    // The update between press and release begins the drag, so the release is a drop on the ground
    // below and the button hears no click.
    click(pixelOf(root));
    EXPECT_EQ(item.droppedOn, &ground);

    press(pixelOf(root));
    pauseApplication(true);
    EXPECT_FALSE(item.isDragging()) << "the release may never come";
    // The first part left &ground here, so null shows that the pause ended the drag with a drop on
    // nothing.
    EXPECT_EQ(item.droppedOn, nullptr);
}

TEST_F(TouchTest, TheSecondHalfOfADoublePressIsNoClickOnWhatHasJustAppeared) {
    Object& first = addTouchable(root, {}, 1).object();
    // The first button goes away at its click, which uncovers the second one at the same place.
    first.add<Button>().clicked.AddListener([&] { first.setActive(false); });
    int clicks = 0;
    addTouchable(root).object().add<Button>().clicked.AddListener([&] { ++clicks; });
    click(pixelOf(root));
    // Only 0.2 seconds after the first click, the next one is taken as part of it and must not
    // reach the uncovered button. After another 0.2 seconds a click counts again.
    play(0.2f);
    click(pixelOf(root));
    EXPECT_EQ(clicks, 0);
    play(0.2f);
    click(pixelOf(root));
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchTest, TwoFingersOnOneButtonAreOneClick) {
    int clicks = 0;
    addTouchable(root).object().add<Button>().clicked.AddListener([&] { ++clicks; });
    // Both fingers begin in one frame and both end in the next, so two touches are on the button
    // at the same time.
    for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
        for (int finger : {0, 1}) {
            input().touch(finger, phase, pixelOf(root));
        }
        step();
    }
    EXPECT_EQ(clicks, 1);
}

} // namespace
