/*
 * Feeds frames of plain rectangles to PictureChanges and checks which tiles of 64 pixels it wants
 * painted anew. Each find() compares its list with that of the call before, so the order of calls
 * within a test is part of what it checks. The first tests name the exact tiles; the last one
 * plays 3000 random frames against a simple model of what each tile shows.
 */
#include "engine/drawing/picture_changes.h"

#include "engine/values/random.h"

#include <gmock/gmock.h>

#include <algorithm>

using namespace engine;

namespace {

using testing::IsEmpty;

class PictureChangesTest : public testing::Test {
public:
    static constexpr int tile = 64;
    static constexpr int columns = 10;
    static constexpr int rows = 5;

    // A plain rectangle, in pixels.
    struct Thing {
        int left, top, right, bottom;
        // Goes into the red of the vertices. In the random test it also tells what moves with the
        // view (0) from what stays on the screen (1).
        int look = 0;
        bool operator==(const Thing&) const = default;
        Thing movedBy(Vec2 way) const {
            int x = static_cast<int>(way.x);
            int y = static_cast<int>(way.y);
            return {left + x, top + y, right + x, bottom + y, look};
        }
        bool covers(int column, int row) const {
            // Ends are exclusive: a thing that ends at 64 isn't in the second column.
            return left < (column + 1) * tile && right > column * tile && top < (row + 1) * tile &&
                   bottom > row * tile;
        }
    };
    using Things = std::vector<Thing>;

    void add(DrawList& list, const Thing& thing) const {
        DrawList::Batch to = list.begin(page, 4, 6);
        int x[] = {thing.left, thing.right, thing.right, thing.left};
        int y[] = {thing.top, thing.top, thing.bottom, thing.bottom};
        for (int i = 0; i < 4; ++i) {
            // On a page of 4096 rows, 0.25 to 0.26 is about rows 1024 to 1065, wherever the thing
            // stands and whatever its size. The test of changed pixels relies on these numbers.
            to.vertices[i] = {{float(x[i]), float(y[i])},
                              {static_cast<std::uint8_t>(thing.look), 0, 0, 255},
                              {0.5f, i < 2 ? 0.25f : 0.26f}};
        }
        std::ranges::copy(std::array{0, 1, 2, 0, 2, 3}, to.indices);
        list.finish(nullptr);
    }
    std::vector<PixelArea> find(const DrawList& list) {
        return changes.find(list, {columns * tile, rows * tile});
    }
    std::vector<PixelArea> find(const Things& things) {
        DrawList list;
        for (const Thing& thing : things) {
            add(list, thing);
        }
        return find(list);
    }
    // As columns and rows of the first and behind the last tile.
    static std::string text(const std::vector<PixelArea>& areas) {
        std::string found;
        for (const PixelArea& area : areas) {
            for (int side : {area.left, area.top, area.right, area.bottom}) {
                // Sides have no separator: the whole picture, 0, 0, 640, 320, becomes "00105 ". A
                // side that isn't on a border of tiles would be rounded down without notice.
                found += std::to_string(side / tile);
            }
            found += ' ';
        }
        return found;
    }

    Texture page{64, 4096};
    PictureChanges changes;
};

TEST_F(PictureChangesTest, OnlyWhereSomethingIsOrWasIsPaintedAnew) {
    EXPECT_EQ(text(find(Things{{10, 10, 50, 50}})), "00105 ") << "all of the first frame";
    EXPECT_THAT(find(Things{{10, 10, 50, 50}}), IsEmpty());
    EXPECT_EQ(text(find(Things{{140, 10, 180, 50}})), "0011 2031 ") << "moved";
    EXPECT_EQ(text(find(Things{{140, 10, 180, 50, 1}})), "2031 ") << "in another colour";
    EXPECT_EQ(text(find(Things{{140, 10, 180, 50, 1}, {140, 70, 250, 90}})), "2142 ");
    EXPECT_EQ(text(find(Things{})), "2032 3142 ");
    // Column 2 in rows 0 and 1 plus column 3 in row 1 are 3 of the 50 tiles.
    EXPECT_FLOAT_EQ(changes.share(), 3.0f / 50);
    changes.forget();
    EXPECT_EQ(text(find(Things{})), "00105 ");
}

TEST_F(PictureChangesTest, PixelsThatComeWhereSomethingWasDrawnAreSeen) {
    Things things{{10, 10, 50, 50}};
    find(things);
    page.put(Image(10, 10), 0, 3000);
    EXPECT_THAT(find(things), IsEmpty()) << "nothing is drawn from there";
    // Rows 1030 to 1039 are among those drawn. The thing takes its pixels from column 32 and these
    // fill columns 0 to 9, yet its tile is painted anew.
    page.put(Image(10, 10), 0, 1030);
    EXPECT_EQ(text(find(things)), "0011 ");
}

TEST_F(PictureChangesTest, TheStillPartIsOneThing) {
    auto withGround = [&](std::uint64_t version, float x) {
        DrawList list;
        list.beginStill(version, Affine2({1, 0}, {0, 1}, {x, 0}));
        // The colour changes with x while the version stays, so the version and not the vertices
        // must tell that the ground is the same.
        add(list, {0, 0, 64, 64, static_cast<int>(x)});
        list.endStill();
        add(list, {0, 0, 64, 64});
        // Both use the same page, yet the still part must keep a call of its own.
        EXPECT_EQ(list.calls().size(), 2u);
        return find(list);
    };
    withGround(1, 0);
    EXPECT_THAT(withGround(1, 0), IsEmpty());
    // The old picture moves 5 to the right. That bares the left column, and the rectangle that
    // stayed has its old copy at 5 to 69, which reaches into column 1.
    EXPECT_EQ(text(withGround(1, 5)), "0022 0215 ") << "what came into view, and what stayed";
    EXPECT_EQ(changes.moved(), Vec2(5, 0));
    EXPECT_FALSE(changes.hasNewStillPart());
    withGround(2, 5);
    EXPECT_TRUE(changes.hasNewStillPart());
    withGround(2, 5);
    // New pixels under the still part count like a new version of it.
    page.put(Image(10, 10), 0, 1030);
    EXPECT_EQ(text(withGround(2, 5)), "00105 ");
    EXPECT_TRUE(changes.hasNewStillPart());
}

// Whatever comes, goes, moves or changes places with another, also while the view moves: a tile that isn't
// painted anew shows the same things in the same order.
TEST_F(PictureChangesTest, NothingIsEverMissed) {
    SeededRandom chance(1);
    Affine2 view;
    Things before;
    for (int frame = 0; frame < 3000; ++frame) {
        Things now = before;
        if (chance.below(3) == 0) {
            Vec2 way{static_cast<float>(chance.below(99) - 49),
                     static_cast<float>(chance.below(99) - 49)};
            view.origin += way;
            for (Thing& thing : now) {
                thing = thing.look == 0 ? thing.movedBy(way) : thing; // others are buttons
            }
        }
        for (int i = chance.below(4); i > 0; --i) {
            int left = chance.below(columns * tile);
            int top = chance.below(rows * tile);
            Thing thing{left, top, left + 1 + chance.below(150), top + 1 + chance.below(150),
                        chance.below(2)};
            auto any = [&] { return now.begin() + chance.below(static_cast<int>(now.size())); };
            // Fewer than three things just get more, which also keeps any() from an empty list;
            // beyond twelve no twins are added.
            switch (now.size() < 3 ? 0 : chance.below(now.size() > 12 ? 4 : 6)) {
            case 0:
                now.push_back(thing);
                break;
            case 1:
                now.erase(any());
                break;
            case 2:
                std::iter_swap(any(), any());
                break;
            case 3:
                *any() = thing;
                break;
            default: {
                Thing twin = *any();
                // Equal things can thus stand apart in the order, where a comparison could take
                // one for the other.
                now.insert(any(), twin);
            }
            }
        }
        DrawList list;
        list.beginStill(1, view);
        add(list, {0, 0, 1, 1});
        list.endStill();
        for (const Thing& thing : now) {
            add(list, thing);
        }
        std::vector<PixelArea> found = find(list);
        // Buttons too, since the old picture moves as a whole: one that stayed on the screen has
        // its old copy elsewhere.
        for (Thing& thing : before) {
            thing = thing.movedBy(changes.moved());
        }
        // What is left of the old picture after the move: 5 to the right gives 5 to 645, so column
        // 0 isn't whole and has to be painted anew.
        Thing shown = Thing{0, 0, columns * tile, rows * tile}.movedBy(changes.moved());
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                auto seen = [&](const Things& things) {
                    Things those;
                    std::ranges::copy_if(things, std::back_inserter(those),
                                         [&](const Thing& one) { return one.covers(column, row); });
                    return those;
                };
                auto covers = [&](const PixelArea& area) {
                    return area.left <= column * tile && area.right > column * tile &&
                           area.top <= row * tile && area.bottom > row * tile;
                };
                auto times = std::ranges::count_if(found, covers);
                ASSERT_LE(times, 1);
                ASSERT_TRUE(times == 1 || (shown.left <= column * tile && shown.top <= row * tile &&
                                           shown.right >= (column + 1) * tile &&
                                           shown.bottom >= (row + 1) * tile))
                    << "wasn't there before";
                // Place, look and order are compared, so two things that changed places matter
                // where both lie in the tile.
                ASSERT_TRUE(times == 1 || frame == 0 || seen(now) == seen(before))
                    << "frame " << frame << ", tile " << column << ", " << row;
            }
        }
        before = now;
    }
}

} // namespace
