/*
 * Checks which object lies under a point of the screen, and how places on the screen and in the
 * world are turned into each other. Tests lay out objects with outlines, pictures, depths and
 * scales, then ask for a world point, which goes through the camera to the screen before the
 * picking starts. The expected answers show that a smaller z is nearer, that a picture counts
 * beyond its object's outline, and that a child's picture counts for the parent.
 */
#include "engine/input/picking.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/screen.h"
#include "support/engine_test.h"

using namespace engine;

namespace {

class PickingTest : public EngineTest {
public:
    Object& add(Vec3 place, std::vector<Vec2> outline) {
        Object& object = Object::create("object");
        object.setLocalPosition(place);
        object.add<PolygonCollider>().outline = std::move(outline);
        return object;
    }
    // Takes a world point, so a test can move or zoom the camera without changing its numbers.
    Object* pick(Vec2 point, std::uint32_t layers = ~0u) const {
        return pickObject(camera, camera.worldToScreen(point), layers);
    }

    // A picture of four by four pixels, each a unit of the map.
    void show(Object& thing, const char* pixels) {
        // Needs sixteen characters, row by row from the top. Only the alpha channel is set: 255
        // for '#', 90 for '-', otherwise 0.
        Image image(4, 4);
        for (int i = 0; i < 16; ++i) {
            image.at(i % 4, i / 4)[3] = pixels[i] == '#' ? 255 : pixels[i] == '-' ? 90 : 0;
        }
        // The sprite's function captures the image by value, because it is called after this
        // method has returned.
        thing.add<SpriteRenderer>().sprite = std::make_shared<Sprite>(
            "", 4, 4, [image](float) { return image; },
            SpriteOptions{.pixelsPerUnit = 1, .standsAlone = true});
    }

    Camera& camera = Object::create("camera").add<Camera>();
};

TEST_F(PickingTest, TheNearestOutlineAroundThePointIsTouched) {
    const std::vector<Vec2> arrow{{0, 0}, {2, 1}, {0, 2}, {0.5f, 1}}; // dented on its left
    Object& far = add({0, 0, 5}, arrow);
    Object& near = add({1, 0, -5}, arrow);
    near.setLayer(10);
    camera.object().setLocalPosition({3, -2});
    camera.orthographicSize = 4;
    // At y = 1 the far arrow reaches from x = 0.5 to 2 and the near one, shifted by 1, from 1.5 to
    // 3. So 1.2 lies only in the far one, though within the near one's bounds, and 1.8 lies in
    // both.
    EXPECT_EQ(pick({1.2f, 1}), &far) << "in the dent of the nearer one";
    EXPECT_EQ(pick({1.8f, 1}), &near);
    EXPECT_EQ(pick({1.8f, 1}, ~(1u << 10)), &far);
    EXPECT_EQ(pick({0.2f, 1}), nullptr);
    near.destroy();
    // The destroyed object is out of the picking at once, without a step.
    EXPECT_EQ(pick({1.8f, 1}), &far);
}

TEST_F(PickingTest, WhatIsSeenUnderTheFingerIsTouched) {
    const std::vector<Vec2> ground{{-2, -2}, {2, -2}, {2, -1}, {-2, -1}};
    Object& wall = add({0, 0, 5}, ground);
    show(wall, "####"
               "####"
               "####"
               "    ");
    Object& bush = add({0, 0, 0}, ground);
    show(Object::create("leaves", &bush), "    "
                                          " ## "
                                          "#  #"
                                          "----");
    // Its figure is drawn by somebody else.
    Object& bird = add({0, 0, -5}, {{-2, 1}, {-1, 1}, {-1, 2}, {-2, 2}});

    std::string touched;
    for (int i = 0; i < 16; ++i) {
        // Asks at the middle of each pixel: i = 5 is column 1 of row 1, at (-0.5, 0.5), where the
        // leaves have a '#' and so the bush is found.
        const Object* found =
            pick({static_cast<float>(i % 4) - 1.5f, 1.5f - static_cast<float>(i / 4)});
        touched += found == &wall ? 'W' : found == &bush ? 'B' : found == &bird ? 'b' : ' ';
    }
    EXPECT_EQ(touched, "bWWW"
                       "WBBW"
                       "BWWB"
                       "BBBB");
}

// A house is, before it rises and after it has gone down.
TEST_F(PickingTest, WhatIsSquashedFlatIsNowhere) {
    Object& house = add({}, {{-2, -2}, {2, -2}, {2, 2}, {-2, 2}});
    EXPECT_EQ(pick({1, 1}), &house);
    for (bool hasPicture : {false, true}) {
        // A scale of zero can't be undone, so there is no way back from the screen to a place on
        // the object. A far point is tried as well, since such an object must not be hit anywhere.
        for (Vec3 scale : {Vec3(1, 0, 1), Vec3(0, 1, 1), Vec3()}) {
            house.setLocalScale(scale);
            EXPECT_FALSE(pick({1, 1}) || pick({50, -30})) << hasPicture << scale.x << scale.y;
        }
        // The first pass tests the outline alone, the second one the outline with a picture.
        show(house, "################");
    }
}

TEST_F(PickingTest, ScreenAndWorldAgree) {
    camera.orthographicSize = 5.4f;
    camera.object().setLocalPosition({10, 20, -30});
    EXPECT_EQ(camera.worldToScreen({10, 20, 7}), screen().size / 2);
    // Half the screen's height is 5.4 units, which makes 100 pixels for each. One unit right and
    // one down from the middle at (960, 540) is (1060, 440), as y grows upwards.
    EXPECT_EQ(camera.worldToScreen({11, 19}), (Vec2{1060, 440}));
    Vec3 back = camera.screenToWorld({1060, 440}, 3);
    EXPECT_NEAR(back.x, 11, 1e-5);
    EXPECT_NEAR(back.y, 19, 1e-5);
    EXPECT_EQ(back.z, 3);
}

TEST_F(PickingTest, AWidgetFindsItsPlaceOverTheMap) {
    camera.orthographicSize = 5.4f; // 100 pixels for a unit
    camera.layers = 1;
    camera.object().setLocalPosition({10, 20});
    Object& building = add({12, 21, 5}, {});

    Object& root = Object::create("root");
    root.setLayer(5);
    Camera& second = root.add<Camera>();
    second.orthographicSize = 540;
    second.layers = 1u << 5;
    Object& overlay = Object::create("overlay", &root);
    overlay.setLocalPosition({50, 0});
    overlay.setLocalScale({2, 2, 1});

    // The building is (2, 1) units from the first camera's middle, so (200, 100) pixels. The
    // second camera shows one unit per pixel, and the overlay's own place and scale are taken out:
    // (200 - 50) / 2 = 75 and 100 / 2 = 50.
    Vec2 place = placeOver(building, overlay);
    EXPECT_NEAR(place.x, 75, 1e-3);
    EXPECT_NEAR(place.y, 50, 1e-3);
}

} // namespace
