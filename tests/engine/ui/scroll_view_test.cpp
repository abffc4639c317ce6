/*
 * Checks scrolling by finger and by spring, and how grids and tables place their children. The
 * fixture builds one list that carries both the Panel, which is the window, and the ScrollView,
 * with a Grid below it for the rows. Scrolling moves the list object itself, so the panel's clip
 * region has to shift the other way for the window to stand still. The window reaches from 150
 * down to -150 around the middle of the screen, and expected edges are measured from there.
 */
#include "engine/ui/button.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/grid.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/ui_test.h"

using namespace engine;

namespace {

// A window of 200 by 300 on a list of rows that are 100 high.
class ScrollViewTest : public UiTest {
public:
    ScrollViewTest() {
        panel.setClipping(Clipping::Inside);
        panel.setClipRegion({}, {200, 300});
        grid.cellHeight = 100;
        grid.cellsInLine = 1;
    }
    // A row needs all three components: the collider to be touched, DragScroll to hand the drag on
    // to the view, and the button to count clicks. The frame at the end lets grid and view take
    // their places, so settings of the grid belong before this call.
    void addRows(int count) {
        for (int i = 0; i < count; ++i) {
            Widget& row = add(grid.object(), {}, 200, 100);
            row.object().add<BoxCollider>();
            row.object().add<DragScroll>();
            row.object().add<Button>().clicked.AddListener([this] { ++clicks; });
        }
        step();
    }
    // The edges of the content as they are seen.
    float top() const { return boxIn(&root, view.object(), view.contentBounds()).top; }
    float bottom() const { return boxIn(&root, view.object(), view.contentBounds()).bottom; }

    // The order of these members matters: panel, view and grid are made from list, so it has to be
    // initialised before them.
    Object& list = Object::create("list", &root);
    Panel& panel = list.add<Panel>();
    ScrollView& view = list.add<ScrollView>();
    Grid& grid = Object::create("grid", &list).add<Grid>();
    int clicks = 0;
};

TEST_F(ScrollViewTest, AFingerMovesTheContentButNeverTheWindow) {
    addRows(10);
    EXPECT_EQ(top(), 150) << "the content begins at its upper edge, in its first frame";
    Vec2 middle = pixelOf(root);
    press(middle);
    drag(middle + Vec2{30, 120});
    EXPECT_EQ(top(), 270) << "it follows the finger, along its direction only";
    // The list has moved with the content, yet its window is where it was.
    EXPECT_EQ(boxIn(&root, list, panel.box()), Box::around({}, {200, 300}));
    release(middle + Vec2{30, 120});
    EXPECT_EQ(clicks, 0) << "a drag is no click";
    click(middle);
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, AFingerBetweenTwoRowsMovesTheContentToo) {
    grid.cellHeight = 120;
    addRows(10);
    // Cells of 120 with rows of 100 leave gaps of 20. The first row ends at 50 and the second
    // begins at 30, so 40 lies between them, where no row has a collider.
    Vec2 gap = pixelOf(root) + Vec2{0, 40};
    press(gap);
    drag(gap + Vec2{0, 50});
    EXPECT_EQ(top(), 200);
}

TEST_F(ScrollViewTest, ContentBeyondItsEndSpringsBack) {
    addRows(10);
    Vec2 middle = pixelOf(root);
    press(middle);
    // The content already stands at its upper end, so pulling it down leaves a gap that has to
    // close after the release.
    drag(middle + Vec2{0, -100});
    EXPECT_LT(top(), 150);
    release(middle + Vec2{0, -100});
    play(2);
    EXPECT_NEAR(top(), 150, 0.6);

    press(middle);
    // Several moves in a row give the content speed, which a release then leaves it with. The
    // finger brings the top to about 650, so more than 660 shows that it went on alone.
    for (int i = 1; i <= 5; ++i) {
        drag(middle + Vec2{0, 100.0f * static_cast<float>(i)});
    }
    release(middle + Vec2{0, 500});
    play(0.2f);
    EXPECT_GT(top(), 660) << "it swings on";
    play(4);
    // Ten rows are 1000 high, so at the end the top is at 850 and the bottom meets the window's
    // lower edge.
    EXPECT_NEAR(bottom(), -150, 0.6) << "to its end and no further";
}

TEST_F(ScrollViewTest, ContentThatFitsStaysAndLetsClicksThrough) {
    // Two rows are 200 high in a window of 300. There is nothing to scroll, so a small drag still
    // ends as a click.
    addRows(2);
    Vec2 middle = pixelOf(root) + Vec2{0, 50};
    press(middle);
    drag(middle + Vec2{0, -20});
    release(middle + Vec2{0, -20});
    EXPECT_EQ(top(), 150);
    EXPECT_EQ(clicks, 1);
}

// Upwards it leaves the list, sideways it scrolls it.
struct Seed : DragItem {
    void onDragRequested() override {
        // Until startDragging() is called the drag is still the list's, so this condition decides
        // who gets it.
        if (totalDrag().y > 15) {
            startDragging();
        }
    }
};

TEST_F(ScrollViewTest, AnItemCanBeTakenOutOfAScrollingList) {
    view.movement = ScrollView::Movement::Horizontal;
    view.contentPivot = Pivot::Left;
    // With no limit on cells in a line, the five cells stand side by side, 1000 wide in a window
    // of 200.
    grid.cellsInLine = 0;
    grid.cellWidth = 200;
    addRows(5);
    Object& first = *grid.object().children()[0];
    Seed& seed = first.add<Seed>();
    Vec2 middle = pixelOf(root);
    press(middle);
    drag(middle + Vec2{-20, 0});
    EXPECT_EQ(list.localPosition().x, -20);
    EXPECT_FALSE(seed.isDragging());
    // The finger is now 30 above where it was pressed, more than the 15 the seed asks for, so the
    // item takes over the drag.
    drag(middle + Vec2{-20, 30});
    EXPECT_TRUE(seed.isDragging());
    drag(middle + Vec2{100, 30});
    EXPECT_EQ(list.localPosition().x, -20) << "it scrolls no longer";
    release(middle + Vec2{100, 30});
}

TEST_F(ScrollViewTest, ASpringSaysWhetherItArrived) {
    addRows(10);
    std::vector<bool> arrived;
    // The callback hears true on arrival and false when a touch stops the spring. It writes to a
    // local vector, so both springs have to end within this test.
    view.springTo({0, 300}, 8, [&](bool there) { arrived.push_back(there); });
    play(3);
    EXPECT_EQ(arrived, std::vector<bool>{true});
    EXPECT_EQ(list.localPosition(), (Vec3{0, 300}));

    view.springTo({0, 0}, 8, [&](bool there) { arrived.push_back(there); });
    press(pixelOf(root));
    EXPECT_EQ(arrived, (std::vector<bool>{true, false}));
}

TEST_F(ScrollViewTest, AGridLeavesOutWhatIsGoing) {
    addRows(4);
    std::vector<Object*> rows = grid.object().children();
    rows[0]->destroy();
    rows[2]->setActive(false);
    grid.reposition();
    // The rows that stay close ranks: the second moves to the first place and the fourth to the
    // second, even though the destroyed one went in this same frame.
    EXPECT_EQ(rows[1]->localPosition().y, 0);
    EXPECT_EQ(rows[3]->localPosition().y, -100);
}

TEST_F(ScrollViewTest, ATableGivesEachChildItsOwnRoom) {
    TableLayout& table = Object::create("table", &root).add<TableLayout>();
    table.cellsInLine = 2;
    table.padding = {10, 10};
    add(table.object(), {}, 100, 40);
    add(table.object(), {}, 50, 20);
    add(table.object(), {}, 60, 30);
    table.reposition();
    std::vector<Vec3> places;
    for (const Object* child : table.object().children()) {
        places.push_back(child->localPosition());
    }
    // The first column is as wide as its widest child, 100, and the padding stands between cells
    // only. So the second child is at 100 + 10 + 25 = 135, and the third at 40 + 10 + 15 = 65
    // below the top, in the middle of its column.
    EXPECT_EQ(places, (std::vector<Vec3>{{50, -20}, {135, -20}, {50, -65}}));
}

TEST_F(ScrollViewTest, AListInAScaledParentStaysUnderTheFinger) {
    root.setLocalScale({1, 1, 1});
    Object& small = Object::create("small", &root);
    small.setLocalScale({0.5f, 0.5f, 1});
    // Keeping the local place lets the list take on the scale of its parent. The window's upper
    // edge is then at 75, and 60 pixels of the finger have to become 120 in the list's own units.
    list.setParent(&small, Keep::LocalPlace);
    addRows(10);
    Vec2 middle = pixelOf(root);
    press(middle);
    drag(middle + Vec2{0, 60});
    EXPECT_EQ(top(), 135) << "75 at first";
}

// Rows that can be pushed sideways, in a list that goes up and down.
TEST_F(ScrollViewTest, OfNestedListsTheOneThatMovesThatWayIsScrolled) {
    addRows(6);
    Object& row = *grid.object().children()[1];
    Object& inner = Object::create("inner", &row);
    Panel& window = inner.add<Panel>();
    window.setClipping(Clipping::Inside);
    window.setClipRegion({}, {200, 100});
    ScrollView& sideways = inner.add<ScrollView>();
    sideways.movement = ScrollView::Movement::Horizontal;
    sideways.contentPivot = Pivot::Left;
    // The strip is far larger than the inner window. If its hidden parts counted, the outer
    // content would be wider than 200 and could be scrolled wrongly.
    Widget& strip = add(inner, {}, 1000, 900);
    strip.object().add<BoxCollider>();
    strip.object().add<DragScroll>();
    step();
    EXPECT_EQ(view.contentBounds().size(), (Vec2{200, 600})) << "what is clipped doesn't count";

    Vec2 middle = pixelOf(root);
    float left = inner.localPosition().x;
    press(middle);
    // The larger part of the movement decides: 30 sideways against 5 upwards goes to the inner
    // list, and the reverse goes to the outer one.
    drag(middle + Vec2{-30, 5});
    EXPECT_EQ(inner.localPosition().x, left - 30);
    EXPECT_EQ(top(), 150);
    release(middle + Vec2{-30, 5});
    play(1);
    // The inner list may have swung on after the release, so its place is read again.
    left = inner.localPosition().x;
    press(middle);
    drag(middle + Vec2{5, 30});
    EXPECT_EQ(inner.localPosition().x, left);
    EXPECT_EQ(top(), 180);
}

TEST_F(ScrollViewTest, ACopyOfAScrolledListHasItsWindowInTheSamePlace) {
    addRows(10);
    // The list is now 200 away from its start and its clip region shifted to match. A copy has to
    // take over both.
    view.moveRelative({0, 200});
    Object& copy = list.clone(&root);
    step();
    EXPECT_EQ(boxIn(&root, copy, copy.find<Panel>()->box()), Box::around({}, {200, 300}));
}

TEST_F(ScrollViewTest, AListWhosePressedRowGoesStillReturns) {
    addRows(10);
    Vec2 middle = pixelOf(root);
    press(middle);
    drag(middle + Vec2{0, -100});
    // This is the row under the finger, and no release follows. The list has to notice by itself
    // that nobody holds it any longer.
    grid.object().children()[1]->destroy();
    play(2);
    EXPECT_NEAR(top(), 150, 0.6);
}

} // namespace
