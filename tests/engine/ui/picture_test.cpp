/*
 * Checks the triangles that the interface is drawn with: clipping, order, transparency, sprite
 * borders and the memory a frame takes. The tests build panels and sprites below root, have
 * drawPicture write them into the fixture's one DrawList, and read its vertices and indices.
 * Positions come out in pixels of a screen whose middle is at x = 960, so expected values are
 * found by subtracting that.
 */
#include "engine/ui/picture.h"

#include "engine/allocations.h"
#include "engine/drawing/draw_list.h"
#include "engine/engine_loop.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "engine/ui/ui_test.h"

#include <cmath>

using namespace engine;

namespace {

class PictureTest : public UiTest {
public:
    SpriteWidget& addSprite(Object& parent, Vec2 place, int width, int height,
                            SpriteBorder border = {}) {
        SpriteWidget& widget = add<SpriteWidget>(parent, place, width, height);
        // The image is blank, since these tests look at geometry and colours of vertices only.
        widget.setSprite(std::make_shared<Sprite>(
            "plain", 32, 32, [](float) { return Image(32, 32); }, SpriteOptions{border}));
        return widget;
    }
    // The same list is filled anew at each call, so a reference from an earlier call shows the
    // latest picture.
    const DrawList& draw() {
        drawPicture(picture);
        return picture;
    }
    Vec2 at(int index) const {
        return picture.vertices()[static_cast<std::size_t>(index)].position;
    }
    // What the triangles cover, in pixels.
    float area() {
        draw();
        float sum = 0;
        const std::vector<int>& corners = picture.indices();
        // Three indices make a triangle, and half the cross product of two of its sides is its
        // area. The absolute value makes the winding irrelevant. Overlapping triangles would count
        // twice.
        for (std::size_t i = 0; i < corners.size(); i += 3) {
            Vec2 a = at(corners[i + 1]) - at(corners[i]);
            Vec2 b = at(corners[i + 2]) - at(corners[i]);
            sum += std::abs(a.x * b.y - a.y * b.x) / 2;
        }
        return sum;
    }

    DrawList picture;
};

TEST_F(PictureTest, PanelsCutWhatTheyShow) {
    Panel& panel = Object::create("panel", &root).add<Panel>();
    addSprite(panel.object(), {}, 100, 100);
    struct Case {
        const char* name;
        Clipping clipping;
        Box region;
        float rotation;
        float seen;
    };
    // The sprite reaches from -50 to 50 on both axes. The corner keeps 20 to 50 by 30 to 50, which
    // is 30 * 20 = 600, and the window takes 50 * 30 = 1500 from 10000. Turning the panel turns
    // its region and the sprite together, so the areas stay the same.
    const Case cases[] = {
        {"everything inside", Clipping::Inside, {-60, -60, 60, 60}, 0, 10000},
        {"nothing inside", Clipping::Inside, {60, -60, 90, 60}, 0, 0},
        {"a corner", Clipping::Inside, {20, 30, 90, 90}, 0, 600},
        {"a corner, turned", Clipping::Inside, {20, 30, 90, 90}, 33, 600},
        {"around a window", Clipping::Outside, {-20, -20, 30, 10}, 0, 8500},
        {"around a window, turned", Clipping::Outside, {-20, -20, 30, 10}, 33, 8500},
        {"covered by the window", Clipping::Outside, {-60, -60, 60, 60}, 0, 0},
        {"beside the window", Clipping::Outside, {60, -60, 90, 60}, 0, 10000},
    };
    for (const Case& one : cases) {
        panel.setClipping(one.clipping);
        panel.setClipRegion(one.region);
        panel.object().setLocalRotation({0, 0, one.rotation});
        EXPECT_NEAR(area(), one.seen, 1) << one.name;
    }
}

TEST_F(PictureTest, ThePictureFollowsDepthsNotTheTree) {
    Panel& above = Object::create("above", &root).add<Panel>();
    above.setDepth(1);
    // The x positions 1 to 4 serve as names for the sprites. This one is drawn last in spite of
    // its depth of -7, because its panel is above the root's.
    addSprite(above.object(), {1, 0}, 10, 10).setDepth(-7);
    addSprite(root, {2, 0}, 10, 10).setDepth(3);
    addSprite(root, {3, 0}, 10, 10).setDepth(2);
    addSprite(root, {4, 0}, 10, 10).setDepth(3);
    draw();
    std::vector<float> order;
    for (int i = 0; i < 4; ++i) {
        // A sprite has four vertices, the first at its left edge. That edge is at 960 - 5 plus the
        // position, so subtracting 955 gives the name back. Sprites 2 and 4 share a depth and keep
        // the order of the tree.
        order.push_back(at(4 * i).x - 955);
    }
    EXPECT_EQ(order, (std::vector<float>{3, 2, 4, 1}));
}

TEST_F(PictureTest, WhatStandsAboveMakesTransparent) {
    Panel& panel = Object::create("panel", &root).add<Panel>();
    panel.setAlpha(0.5f);
    Widget& group = add(panel.object());
    group.setAlpha(0.5f);
    SpriteWidget& sprite = addSprite(group.object(), {}, 10, 10);
    sprite.setColour({1, 0, 0, 0.8f});
    // Alphas multiply down the tree: 0.5 * 0.5 * 0.8 = 0.2, and 0.2 * 255 = 51.
    EXPECT_EQ(draw().vertices()[0].colour.a, 51);
    group.setAlpha(0);
    // What is wholly transparent adds no vertices at all.
    EXPECT_TRUE(draw().vertices().empty());
}

TEST_F(PictureTest, BordersKeepTheirSize) {
    SpriteWidget& sprite = addSprite(root, {}, 100, 60, {10, 5, 6, 8});
    // Collects the four vertical edges of the first row of quads: the first vertex of each of
    // three quads, then the last vertex of the third, number 11, for the outer edge.
    auto columns = [&] {
        draw();
        std::vector<float> edges;
        for (int quad = 0; quad < 3; ++quad) {
            edges.push_back(at(4 * quad).x - 960);
        }
        edges.push_back(at(11).x - 960);
        return edges;
    };
    // The left border of 10 ends at -50 + 10 = -40, and the right one of 6 begins at 50 - 6 = 44.
    // Only the part between them stretches.
    EXPECT_EQ(columns(), (std::vector<float>{-50, -40, 44, 50}));
    sprite.setMirror(Mirror::Horizontal);
    EXPECT_EQ(columns(), (std::vector<float>{50, 40, -44, -50}));
    sprite.setMirror(Mirror::None);
    // Only 8 of the 100 pixels are left, but the borders want 10 + 6 = 16. Both are halved, so the
    // left one ends at -50 + 5 = -45.
    sprite.setDrawRegion({0, 0, 0.08f, 1});
    draw();
    EXPECT_EQ(at(0).x - 960, -50);
    EXPECT_EQ(at(4).x - 960, -45) << "borders without room shrink together";
}

TEST_F(PictureTest, ARestingScreenAllocatesNothing) {
    Panel& panel = Object::create("panel", &root).add<Panel>();
    panel.setClipping(Clipping::Inside);
    panel.setClipRegion({}, {50, 50});
    // Moving each sprite one pixel further gives all three cases of clipping: wholly inside, cut
    // at the right edge at 25, and wholly outside.
    for (int i = 0; i < 50; ++i) {
        addSprite(panel.object(), {static_cast<float>(i), 0}, 40, 40, {5, 5, 5, 5});
        Label& label = add<Label>(root, {}, 300, 40);
        label.setText("A text that has to shrink, or else it breaks");
        label.setOutline(2);
        label.setAnchorUpdate(AnchorUpdate::Always);
        label.fill(panel.object());
    }
    auto frame = [this] {
        step();
        draw();
    };
    frame();
    // Buffers and caches may grow in the first frames, so the count is taken only after loading
    // has ended and two more frames have run.
    waitForLoads(); // or a picture arrives just then
    frame();
    frame();
    int before = allocationCount();
    frame();
    EXPECT_EQ(allocationCount(), before);
}

} // namespace
