/*
 * Checks the map camera without an engine: where the borders of the day hold it, how it zooms, and
 * when it reports that a move is over. Moves and zooms only set a goal when they are animated, and
 * pass() then plays the time in small steps. Most tests set a goal, let enough time pass for the
 * camera to rest, and look at where it stands.
 */
#include "game/farm/map/map_camera.h"

#include "game/farm/world/isometric.h"

#include <gtest/gtest.h>

using namespace game;

namespace {

class MapCameraTest : public testing::Test {
public:
    MapCameraTest() {
        camera.setScreen({1920, 1080});
        camera.initZoom();
        using enum CameraBorders::CameraBorder;
        // The last number is the day from which a border counts. On day 1 the right side ends at
        // 24, from day 5 on at 32.
        camera.setBorders({{Top, {0, 0, 24}, 0},
                           {Bottom, {0, 0, -28}, 0},
                           {Left, {-28, 0, 0}, 0},
                           {Right, {24, 0, 0}, 0},
                           {Right, {32, 0, 0}, 5}});
        camera.setDay(1);
    }

    void pass(float seconds) {
        for (float time = 0; time < seconds; time += 0.02f) {
            camera.animateZoom(0.02f);
            camera.animatePosition(0.02f);
        }
    }
    // Whether a corner of the view lies beyond the line of constant x.
    bool seesBeyond(float isoX) const {
        Box seen = camera.getCameraSize();
        // On the ground, the point that is seen at the upper right corner.
        float across = seen.right / 0.707107f;
        // Across the screen a point lies at (x - z) * 0.7071, upwards at (x + z) * 0.3536. Half
        // the sum of both, once divided by their factors, is therefore x: for x = 24 and z = 0 it
        // is (24 + 24) / 2.
        float up = seen.top / 0.353553f;
        return (across + up) / 2 > isoX + 0.01f;
    }

    MapCamera camera;
};

TEST_F(MapCameraTest, StaysOverTheLandOfTheDay) {
    camera.setCameraPosition({100, 20}, true);
    pass(3);
    EXPECT_FALSE(seesBeyond(24));
    camera.setDay(5);
    camera.setCameraPosition({100, 20}, true);
    pass(3);
    EXPECT_TRUE(seesBeyond(24));
    EXPECT_FALSE(seesBeyond(32));
}

TEST_F(MapCameraTest, StaysOverTheLandInAWindowThatIsTurned) {
    camera.setScreen({1080, 1920});
    camera.setCameraPosition({100, 20}, false);
    pass(3);
    camera.setScreen({1920, 1080});
    // No time has passed yet, so setScreen() itself has to move the camera: the wider window would
    // look over the border from the old place.
    EXPECT_FALSE(seesBeyond(24));
    pass(3);
    EXPECT_FALSE(seesBeyond(24));
}

TEST_F(MapCameraTest, AMoveIsAnsweredAlsoWhenItBeginsWithinAnAnswer) {
    int answers = 0;
    camera.setCameraPosition({100, 20}, true, [&] {
        ++answers;
        camera.setCameraPosition({-100, 20}, true, [&] { ++answers; });
    });
    // This replaces the first move, whose answer starts another one in the middle of the call. All
    // three have to be answered, each once.
    camera.setCameraPosition({0, 0}, true, [&] { ++answers; });
    pass(5);
    EXPECT_EQ(answers, 3);
}

TEST_F(MapCameraTest, ASideWithoutABorderHoldsNobody) {
    MapCamera open;
    open.initZoom();
    open.setBorders({{CameraBorders::CameraBorder::Top, {0, 0, 24}, 0}});
    open.setDay(1);
    open.setCameraPosition({100, -50}, false);
    EXPECT_EQ(open.getCameraPosition(), Vec2(100, -50));
    // Here z is (0 + 141.4) / 2 = 70.7, beyond the top border at 24. The place before had a z of
    // about -141, and its other sides have no border.
    open.setCameraPosition({-100, 0}, false);
    EXPECT_NE(open.getCameraPosition(), Vec2(-100, 0));
}

TEST_F(MapCameraTest, AnswersEachMoveOnce) {
    int first = 0;
    int second = 0;
    camera.setCameraPosition({5, 0}, true, [&] { ++first; });
    pass(0.1f);
    EXPECT_EQ(first, 0);
    camera.setCameraPosition({-5, 0}, true, [&] { ++second; });
    EXPECT_EQ(first, 1) << "replaced";
    pass(3);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(second, 1);
    camera.setCameraPosition({-5, 0}, true, [&] { ++second; });
    EXPECT_EQ(second, 2) << "already there";
}

TEST_F(MapCameraTest, ReturnsFromBeyondItsNearestView) {
    camera.setZoomLevel(0, false);
    float nearest = camera.getCameraZoom();
    // Level 0 is the nearest view, and a pinch may go a little beyond it until the camera springs
    // back.
    camera.pinch(-0.05f);
    EXPECT_LT(camera.getCameraZoom(), nearest);
    pass(6);
    EXPECT_NEAR(camera.getCameraZoom(), nearest, 0.01f);
}

// As long as it zooms, all that is seen is drawn anew.
TEST_F(MapCameraTest, ZoomComesToRestSoon) {
    camera.setZoomLevel(0.7f, false);
    camera.setZoomLevel(0.6f, true);
    pass(0.5f);
    EXPECT_GT(camera.zoomLevel(), 0.61f) << "but isn't there at once";
    pass(2.5f);
    // Compared exactly, as the zoom must arrive at its goal and not creep towards it for ever.
    EXPECT_EQ(camera.zoomLevel(), 0.6f);
}

TEST_F(MapCameraTest, ComesNearerForWhatLiesAtTheLandsLowerEdge) {
    constexpr float lowest = -0.5f;
    auto isSeen = [&](float y) {
        return y > camera.getCameraPosition().y + (lowest - 0.05f) * camera.getCameraZoom();
    };
    camera.setZoomLevel(1, false);
    camera.setCameraPosition({0, -100}, false);
    // The camera already stands as low as it may. The edge lies 0.8 of the zoom below its middle,
    // while isSeen() reaches down only 0.55, so a move alone can't help and it has to zoom in.
    float edge = camera.getCameraPosition().y - 0.8f * camera.getCameraZoom();
    EXPECT_FALSE(isSeen(edge));
    Box field{-1, edge, 1, edge + 1};
    EXPECT_TRUE(camera.showAbove(field, lowest, 0.6f));
    pass(8);
    EXPECT_TRUE(isSeen(edge));
    EXPECT_LT(camera.zoomLevel(), 0.9f);

    Vec2 before = camera.getCameraPosition();
    EXPECT_TRUE(camera.showAbove(field, lowest, 0.6f));
    pass(8);
    EXPECT_LT(distance(camera.getCameraPosition(), before), 0.2f) << "it is seen already";
    EXPECT_FALSE(camera.showAbove({-100, -100, 100, 100}, lowest, 0.6f));
}

TEST_F(MapCameraTest, LooksFurtherDownWhileADialogCoversTheLandsLowerEdge) {
    camera.setCameraPosition({0, -100}, false);
    Vec2 lowest = camera.getCameraPosition();
    Vec2 speaker = lowest - Vec2{0, 0.07f * camera.getCameraZoom()};
    Claim dialog = camera.lift();
    {
        // Claims overlap when one dialog follows another. The end of this one must not take away
        // the lift that the other still holds.
        Claim before = camera.lift(); // which ends as this one begins
    }
    camera.setCameraPosition(speaker, true);
    pass(5);
    EXPECT_NEAR(camera.getCameraPosition().y, speaker.y, 0.15f);
    dialog = nullptr;
    camera.setCameraPosition(speaker, true);
    pass(5);
    EXPECT_NEAR(camera.getCameraPosition().y, lowest.y, 0.15f);
}

TEST_F(MapCameraTest, GoesBackAfterAScene) {
    camera.setZoomLevel(0.7f, false);
    camera.setTemporaryZoomLevel(0.2f);
    // The second temporary level must not be remembered as the one to go back to: that stays 0.7,
    // not 0.2.
    camera.setTemporaryZoomLevel(0.1f);
    pass(8);
    EXPECT_NEAR(camera.zoomLevel(), 0.1f, 0.01f);
    camera.removeTemporaryZoomLevel();
    pass(8);
    EXPECT_NEAR(camera.zoomLevel(), 0.7f, 0.01f);
}

} // namespace
