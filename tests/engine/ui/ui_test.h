/*
 * Builds a small interface scene and plays a finger on it. The constructor makes root the top of
 * the interface and hangs a camera below it, and add puts sized widgets under a parent. The calls
 * press, drag and release hand over one touch phase at a pixel and then step a frame, so the game
 * has reacted before the test goes on. To aim at an object, a test turns its place into a pixel
 * with pixelOf.
 */
#pragma once

#include "engine/drawing/camera.h"
#include "engine/drawing/screen.h"
#include "engine/input/input.h"
#include "engine/ui/collider.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"
#include "engine/values/enum_names.h"
#include "support/engine_test.h"

// A screen of 1920 by 1080 pixels, on which a unit of the interface is a pixel and the middle is
// the origin.
class UiTest : public EngineTest {
public:
    UiTest() {
        root.add<engine::UiRoot>();
        root.add<engine::Panel>();
        // Half of the 1080 pixels: 540 units lie above the middle and 540 below.
        engine::Object::create("camera", &root).add<engine::Camera>().orthographicSize = 540;
    }

    template <class T = engine::Widget>
    T& add(engine::Object& parent, engine::Vec2 place = {}, int width = 100, int height = 100) {
        engine::Object& object = engine::Object::create("widget", &parent);
        object.setLocalPosition(place);
        T& widget = object.add<T>();
        widget.setSize(width, height);
        return widget;
    }

    // Where the player sees the object.
    engine::Vec2 pixelOf(const engine::Object& object) const {
        return engine::Camera::ofLayer(object.layer())->worldToScreen(object.worldPosition());
    }
    void press(engine::Vec2 pixel) {
        engine::input().touch(0, engine::TouchPhase::Began, pixel);
        step();
    }
    void drag(engine::Vec2 pixel) {
        engine::input().touch(0, engine::TouchPhase::Moved, pixel);
        step();
    }
    void release(engine::Vec2 pixel) {
        engine::input().touch(0, engine::TouchPhase::Ended, pixel);
        step();
    }
    void click(engine::Vec2 pixel) {
        press(pixel);
        release(pixel);
    }
    void click(const engine::Object& object) { click(pixelOf(object)); }

    engine::Object& root = engine::Object::create("root");
};
