#include "framework/ui/scroll_view_extensions.h"

#include "engine/ui/collider.h"
#include "framework/tweens/tween_manager.h"
#include "support/engine_test.h"

namespace framework {
namespace {

// A column of ten rows, each 100 high, behind a window that shows four; the first is at the top.
class ScrollViewExtensionsTest : public EngineTest {
public:
    ScrollViewExtensionsTest() {
        Panel& panel = object.add<Panel>();
        panel.setClipping(Clipping::Inside);
        panel.setClipRegion({0, 0}, {300, 400});
        for (int i = 0; i < 10; ++i) {
            Widget& row = Object::create("row", &object).add<Widget>();
            row.object().setLocalPosition({0, -100.0f * static_cast<float>(i)});
            row.object().add<BoxCollider>();
            rows.push_back(&row.object());
        }
        step();
    }
    // The rows' distances from the middle of the window.
    float heightOf(int row) {
        return rows[static_cast<std::size_t>(row)]->worldPosition().y - panelCentre();
    }
    float panelCentre() {
        Panel& panel = *object.find<Panel>();
        return object.pointToWorld(panel.box().centre()).y;
    }

    Object& object = Object::create("list");
    ScrollView& view = object.add<ScrollView>();
    std::vector<Object*> rows;
};

TEST_F(ScrollViewExtensionsTest, BringsARowToTheMiddleAsFarAsTheContentGoes) {
    float edge = 150; // of the window's middle, when the last row touches the window's end
    struct Case {
        int row;
        float height;
    };
    for (const Case& c : {Case{5, 0}, Case{0, edge}, Case{9, -edge}}) {
        SCOPED_TRACE(c.row);
        WidgetExtensions::centerOn(view, rows[static_cast<std::size_t>(c.row)]->worldPosition());
        EXPECT_FLOAT_EQ(heightOf(c.row), c.height);
        WidgetExtensions::centerOn(view, rows[4]->worldPosition());
        ScrollViewExtenstions::centerOn(view, *rows[static_cast<std::size_t>(c.row)]);
        step();
        EXPECT_FLOAT_EQ(heightOf(c.row), c.height);
    }
}

TEST_F(ScrollViewExtensionsTest, ASpringTellsWhetherItArrived) {
    Task<bool> arriving = WidgetExtensions::smoothCenterOnAsync(view, *rows[5], 13);
    play(2);
    ASSERT_TRUE(arriving.isDone());
    EXPECT_TRUE(arriving.result());
    EXPECT_FLOAT_EQ(heightOf(5), 0);

    Task<bool> stopped = WidgetExtensions::smoothCenterOnAsync(view, *rows[2], 13);
    step();
    view.press(true);
    ASSERT_TRUE(stopped.isDone());
    EXPECT_FALSE(stopped.result());
}

TEST_F(ScrollViewExtensionsTest, ATweenScrollsOneAxisAndTheWindowStandsStill) {
    auto& tween = object.add<UTweenManager>();
    auto& node = object.add<UTweenable>();
    float centre = panelCentre();
    float start = heightOf(5);
    tween.runAction(&node, WidgetExtensions::tweenScrollVerticalFor(1, view, *rows[5]));
    step(0.5f);
    EXPECT_FLOAT_EQ(heightOf(5), start / 2);
    step(0.5f);
    EXPECT_FLOAT_EQ(heightOf(5), 0);
    EXPECT_FLOAT_EQ(panelCentre(), centre);
    EXPECT_EQ(object.localPosition().x, 0);
}

TEST_F(ScrollViewExtensionsTest, RowsScrollTheList) {
    rows[1]->setActive(false);
    WidgetExtensions::addDragScrollViewColliders(view);
    ASSERT_TRUE(rows[0]->find<DragScroll>());
    EXPECT_EQ(rows[0]->find<DragScroll>()->scrollView, &view);
    EXPECT_FALSE(rows[1]->find<DragScroll>());
}

} // namespace
} // namespace framework
