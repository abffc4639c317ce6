#pragma once

#include "engine/input/input.h"
#include "engine/ui/developer_gui.h"
#include "engine/ui/ui_test.h"

// Somebody who uses what the developers' controls show, with a mouse.
class PanelTest : public UiTest {
public:
    // The mouse is there before it presses.
    void clickAt(engine::Vec2 pixel) {
        engine::input().moveMouse(pixel);
        step();
        step();
        engine::input().pressMouse(true, pixel);
        step();
        engine::input().pressMouse(false, pixel);
        for (int i = 0; i < 4; ++i) { // what opens finds its size
            step();
        }
    }
    // A finger over the window, which lies on the right.
    void dragUp() {
        press({1400, 100});
        for (float height = 150; height < 1000; height += 50) {
            drag({1400, height});
        }
        release({1400, 1000});
        step();
    }
    void clickOn(const char* text) {
        std::optional<engine::Vec2> place = engine::developerGui().placeOf(text);
        ASSERT_TRUE(place) << text;
        clickAt(*place);
    }
};
