/*
 * Tests how widgets place their edges by anchors to other objects, and when they look at those
 * again. An anchor names a target, a share of the way across it and a distance to add. Tests set
 * anchors, let a frame pass where the update belongs to it, and compare the edges in the space of
 * the root. That space is 1080 high, and its width follows the shape of the window.
 */
#include "engine/ui/ui_test.h"

using namespace engine;

namespace {

class AnchorTest : public UiTest {
public:
    // The widget's edges in the space of the interface.
    Box edges(const Widget& widget) const { return boxIn(&root, widget.object(), widget.box()); }
};

TEST_F(AnchorTest, AnEdgeFollowsItsTargetAndAnUnanchoredOneKeepsItsDistance) {
    Widget& frame = add(root, {200, 100}, 400, 300); // from 0 to 400, from -50 to 250
    struct Case {
        const char* name;
        void (*anchor)(Widget& widget, Object& frame);
        Box expected;
    };
    // Each widget starts as a box from -50 to 50 both ways. A left anchor at 0.25 of the frame
    // gives 0 + 100 + 10 = 110, and the unanchored right edge keeps its distance of 100, so it
    // lies at 210.
    const Case cases[] = {
        {"left alone",
         [](Widget& w, Object& f) {
             w.left = {&f, 0.25f, 10};
         },
         {110, -50, 210, 50}},
        {"right alone",
         [](Widget& w, Object& f) {
             w.right = {&f, 1, 5};
         },
         {305, -50, 405, 50}},
        {"all", [](Widget& w, Object& f) { w.fill(f, 5); }, {-5, -55, 405, 255}},
        {"top and bottom",
         [](Widget& w, Object& f) {
             // The frame goes from -50 to 250, so its middle is at 100, and 20 below its top is
             // 230. With both edges anchored the height changes from 100 to 130.
             w.bottom = {&f, 0.5f, 0};
             w.top = {&f, 1, -20};
         },
         {-50, 100, 50, 230}},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        for (Pivot pivot : enumMembers<Pivot>()) {
            Widget& widget = add(root);
            Vec2 share = shareOf(pivot);
            widget.setPivot(pivot);
            // The position makes up for the pivot, so the box is the same for each of them: a
            // share of 0 gives -50 and a share of 1 gives 50.
            widget.object().setLocalPosition({share.x * 100 - 50, share.y * 100 - 50});
            one.anchor(widget, frame.object());
            step();
            EXPECT_EQ(edges(widget), one.expected) << enumName(pivot);
        }
    }
}

TEST_F(AnchorTest, ATargetElsewhereInTheTreeCountsWhereItIsSeen) {
    Object& scaled = Object::create("scaled", &root);
    scaled.setLocalPosition({-300, 0});
    scaled.setLocalScale({2, 2, 1});
    Widget& inside = add(scaled);
    inside.fill(add(root, {100, 0}, 400, 200).object());
    // The target spans 400 in the root, but the parent doubles all sizes, so the widget's own
    // width is 200. No step is needed, as fill() places the edges at once.
    EXPECT_EQ(edges(inside), (Box{-100, -100, 300, 100}));
    EXPECT_EQ(inside.width(), 200);
}

TEST_F(AnchorTest, EachUpdateModeLooksAgainWhenItShould) {
    Widget& target = add(root);
    std::vector<Widget*> widgets;
    // The expected lists follow the order of the enum's members: first the mode that looks on
    // enabling, then the one that looks every frame, then the one that looks once.
    for (AnchorUpdate update : enumMembers<AnchorUpdate>()) {
        widgets.push_back(&add(root));
        widgets.back()->setAnchorUpdate(update);
        widgets.back()->left = {&target.object(), 0, 0};
    }
    auto lefts = [&] {
        std::vector<float> found;
        for (const Widget* widget : widgets) {
            found.push_back(edges(*widget).left);
        }
        return found;
    };
    step();
    EXPECT_EQ(lefts(), (std::vector<float>{-50, -50, -50}));

    // The target's left edge moves from -50 to -20, and a widget that still shows -50 has not
    // looked again.
    target.object().setLocalPosition({30, 0});
    step();
    EXPECT_EQ(lefts(), (std::vector<float>{-50, -20, -50})) << "only the one that always follows";

    for (Widget* widget : widgets) {
        widget->object().setActive(false);
        widget->object().setActive(true);
    }
    step();
    EXPECT_EQ(lefts(), (std::vector<float>{-20, -20, -50}))
        << "and now the one that follows on enabling";

    screen().isWatched = true;
    step();
    EXPECT_EQ(lefts(), (std::vector<float>{-20, -20, -50})) << "the window is as it was";

    screen().resize({1080, 1080});
    step();
    EXPECT_EQ(lefts(), (std::vector<float>{-20, -20, -20})) << "everything follows a new screen";
}

TEST_F(AnchorTest, TheRootIsAsWideAsTheWindow) {
    Widget& cover = add(root);
    cover.fill(root);
    screen().resize({1080, 540});
    step();
    // The window is twice as wide as high, so a root 1080 high is 2160 wide, or 1080 to each side
    // of the middle.
    EXPECT_EQ(cover.box(), (Box{-1080, -540, 1080, 540}));
}

TEST_F(AnchorTest, AMovedWidgetStaysWhereItWasMovedTo) {
    Widget& widget = add(root);
    widget.fill(root);
    widget.moveBy({40, -7});
    // Without a change to the anchors themselves this would pull the widget back to the root's
    // edges. The left one is now at -960 + 40 = -920 and the bottom one at -540 - 7 = -547.
    widget.updateAnchors();
    EXPECT_EQ(edges(widget), (Box{-920, -547, 1000, 533}));
}

TEST_F(AnchorTest, AnAnchoredPanelClipsWhatItsTargetCovers) {
    Object& object = Object::create("panel", &root);
    object.setLocalPosition({50, 50});
    Panel& panel = object.add<Panel>();
    panel.setClipOffset({0, 30}); // scrolled
    panel.fill(add(root, {100, 0}, 400, 200).object());
    // Neither the panel's own position nor the scrolled offset may show in the result, which is
    // the target's box.
    EXPECT_EQ(boxIn(&root, object, panel.box()), (Box{-100, -100, 300, 100}));
}

// As the variants of a view, of which only one is shown.
TEST_F(AnchorTest, WhatIsHiddenFindsItsPlaceInAChangedWindowOnceItIsShown) {
    Widget& hidden = add(root);
    hidden.left = {&root, 0, 10};
    step();
    hidden.object().setActive(false);
    screen().resize({1080, 1080});
    // This frame passes while the widget is hidden, so it misses the change and has to catch up
    // when it is shown: -540 + 10 = -530.
    step();
    hidden.object().setActive(true);
    step();
    EXPECT_EQ(edges(hidden).left, -530);
}

TEST_F(AnchorTest, ATargetLaterInTheTreeFindsItsPlaceFirst) {
    Widget& second = add(root);
    Widget& first = add(root);
    // This widget comes earlier in the tree but depends on the later one, so taking them in tree
    // order would use an old edge.
    second.left = {&first.object(), 1, 10};
    first.right = {&root, 1, -200};
    for (float width : {1920.0f, 1080.0f}) {
        screen().resize({width, 1080});
        step();
        // The first one's right edge is at width / 2 - 200 and the distance adds 10, which makes
        // 770 and then 350, each time after a single step.
        EXPECT_EQ(edges(second).left, width / 2 - 190);
    }
}

} // namespace
