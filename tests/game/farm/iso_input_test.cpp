/*
 * Plays fingers on the map and checks what a thing lying on it is told, and how the camera moves.
 * The handlers write each event into one list, so a test compares both what happened and in which
 * order. Tests clear that list between their steps. Widgets laid over the map and a pause of the
 * touches show when a press isn't meant for the map.
 */
#include "game/farm/map/iso_input.h"

#include "engine/input/picking.h"
#include "engine/ui/button.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_test.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

using namespace game;
using testing::ElementsAre;

namespace {

// A thing in the middle of the screen, which tells what is done to it.
class IsoInputTest : public UiTest {
public:
    IsoInputTest() {
        thing.colliderType = ColliderType::FullCubeCollider;
        thing.updateCollider();
        thing.signalOnClick = [this] { return tell("click"); };
        thing.longClickHandler = [this](IsoTransform&) { return tell("long click"); };
        thing.touchStartHandler = [this](IsoTransform&) { return tell("start"); };
        thing.touchEndHandler = [this](IsoTransform&) { return tell("end"); };
        map.signalUnhadledClick.AddListener([this] { tell("nothing"); });
        // Without borders nothing holds the camera back, so a drag moves it by its full length.
        map.setBorders({});
        map.setDay(1);
        step();
    }
    bool tell(const char* what) {
        told.emplace_back(what);
        return true;
    }

    static constexpr Vec2 Middle{960, 540};
    Object& camera = Object::create("camera");
    // The camera component is added before the input on the same object. The object itself is
    // declared above, as this initialiser already uses it.
    IsoInput& map = [this]() -> IsoInput& {
        camera.add<Camera>();
        return camera.add<IsoInput>();
    }();
    IsoTransform& thing = Object::create("thing").add<IsoTransform>();
    std::vector<std::string> told;
};

TEST_F(IsoInputTest, ATapIsShortAndStaysWhereItIs) {
    click(Middle);
    EXPECT_THAT(told, ElementsAre("start", "click", "end"));
    told.clear();
    press(Middle);
    play(0.5f);
    release(Middle);
    // The long click comes while the finger is still down, and the release then adds no click.
    EXPECT_THAT(told, ElementsAre("start", "long click", "end"));
    told.clear();
    click({100, 100});
    EXPECT_THAT(told, ElementsAre("nothing"));

    told.clear();
    press(Middle);
    // 29 pixels still count as a trembling finger, 60 as a drag, which ends the press at once and
    // not only at the release.
    drag(Middle + Vec2{29, 0});
    EXPECT_THAT(told, ElementsAre("start"));
    drag(Middle + Vec2{60, 0});
    EXPECT_THAT(told, ElementsAre("start", "end")) << "this is no press any more";
    release(Middle + Vec2{60, 0});
    EXPECT_THAT(told, ElementsAre("start", "end"));
}

TEST_F(IsoInputTest, TheLandFollowsTheFingerAndGlidesOn) {
    Vec2 before = map.getCameraPosition();
    press(Middle);
    for (int i = 1; i <= 10; ++i) {
        drag(Middle - Vec2{20.0f * static_cast<float>(i), 0});
    }
    Vec2 dragged = map.getCameraPosition();
    // The camera goes against the finger, and by all 200 pixels: those moved before it counted as
    // a drag aren't lost.
    EXPECT_NEAR(dragged.x - before.x, 200 * map.dragSpeed(), 0.01f);
    release(Middle - Vec2{200, 0});
    play(1);
    EXPECT_GT(map.getCameraPosition().x, dragged.x + 0.5f);
}

TEST_F(IsoInputTest, TwoFingersZoomAndNeverTap) {
    float before = map.getCameraZoom();
    press(Middle - Vec2{100, 0});
    input().touch(1, TouchPhase::Began, Middle + Vec2{100, 0});
    step();
    // The fingers are 200 pixels apart at first and 600 now. A smaller zoom value means a nearer
    // view.
    input().touch(1, TouchPhase::Moved, Middle + Vec2{500, 0});
    step();
    EXPECT_LT(map.getCameraZoom(), before);
    told.clear();
    input().touch(1, TouchPhase::Ended, Middle + Vec2{500, 0});
    step(); // nobody lifts both at once
    Vec2 there = map.getCameraPosition();
    drag(Middle);
    EXPECT_NE(map.getCameraPosition(), there) << "the last one may still pull";
    release(Middle);
    EXPECT_THAT(told, ElementsAre());
}

TEST_F(IsoInputTest, WhatLiesOverTheMapKeepsItsTouches) {
    Widget& cover = add(root, {}, 300, 300);
    cover.object().add<BoxCollider>();
    press(Middle);
    release(Middle);
    EXPECT_THAT(told, ElementsAre());

    // Something opens under a finger that has just gone down.
    cover.object().setActive(false);
    press(Middle);
    // The cover takes over at the next move, so the thing is told the end without a click, and the
    // release adds no second end.
    cover.object().setActive(true);
    drag(Middle + Vec2{1, 0});
    release(Middle);
    EXPECT_THAT(told, ElementsAre("start", "end"));
}

TEST_F(IsoInputTest, ItHearsOnlyPressesThatAreMeantForIt) {
    press(Middle);
    // The pause lasts as long as the claim is held, until nullptr is assigned below.
    Claim change = uiTouches().pause(); // something is on its way to the screen
    release(Middle);
    EXPECT_THAT(told, ElementsAre("start", "end"));
    told.clear();
    click(Middle);
    press(Middle);
    change = nullptr;
    step();
    release(Middle);
    EXPECT_THAT(told, ElementsAre()) << "that finger had been there before";

    Object& cover = add(root, {}, 300, 300).object();
    cover.add<BoxCollider>();
    // The first click closes the cover, so the second, at the same place, already reaches the
    // thing. It must not count as a click there until a moment has passed.
    cover.add<Button>().clicked.AddListener([&] { cover.setActive(false); });
    click(Middle);
    click(Middle);
    EXPECT_THAT(told, ElementsAre("start", "end")) << "the second half of a double press";
    play(0.4f);
    click(Middle);
    EXPECT_THAT(told, ElementsAre("start", "end", "start", "click", "end"));
}

} // namespace
