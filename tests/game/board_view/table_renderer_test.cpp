#include "game/board_view/table_renderer.h"

#include "match3/board/model/table.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

namespace game {
namespace {

// The frame runs around every outline without a gap, whichever way the board is turned.
class TableRendererTest : public EngineTest {
public:
    // "x" is a cell; the top row comes first.
    std::size_t quads(const std::vector<std::string>& rows, int cellWidth = 100, bool holes = true,
                      TableDirection direction = TableDirection::TopToBottom) {
        Table table(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()));
        table.setDirection(direction);
        table.forEach([&](Cell* cell, Point p) {
            cell->showable = rows[rows.size() - 1 - static_cast<std::size_t>(p.y)]
                                 [static_cast<std::size_t>(p.x)] == 'x';
        });
        renderer = &Object::create("ground").add<TableRenderer>();
        renderer->createNormalTable(table, cellWidth, holes);
        return renderer->mesh.vertices.size() / 4;
    }
    Box quad(std::size_t index) const {
        const auto& vertices = renderer->mesh.vertices;
        return {vertices[index * 4].x, vertices[index * 4].y, vertices[index * 4 + 2].x,
                vertices[index * 4 + 2].y};
    }
    // How much of the frame's outline, a strip of a fifth of a cell, is covered.
    float frameArea(float cell) const {
        float area = 0;
        for (std::size_t i = 0; i < renderer->mesh.vertices.size() / 4; ++i) {
            Box place = quad(i);
            bool isTile = place.width() == cell && place.height() == cell;
            area += isTile ? 0 : place.width() * place.height();
        }
        return area;
    }

    Ref<TableRenderer> renderer;
};

TEST_F(TableRendererTest, FramesCellsAndHoles) {
    EXPECT_EQ(quads({"x"}), 17u) << "a tile; on each side a strip with two ends; four corners";
    std::vector<std::string> hole{"xxx", "x.x", "xxx"};
    std::size_t framed = quads(hole);
    EXPECT_EQ(framed - quads(hole, 100, false), 7u) << "four strips and four corners, not a tile";
}

TEST_F(TableRendererTest, LeavesNoGapOnTurnedBoards) {
    // All around the outline, and over its four outer corners; where it bends inwards, strips share
    // a corner.
    std::vector<std::string> steps{"x..", "xx.", "xxx"};
    for (TableDirection direction : {TableDirection::TopToBottom, TableDirection::BottomToTop,
                                     TableDirection::LeftToRight, TableDirection::RightToLeft}) {
        quads(steps, 112, true, direction);
        EXPECT_EQ(frameArea(112), 12 * 112 * 22 + 6 * 22 * 22 - 2 * 22 * 22);
    }
}

TEST_F(TableRendererTest, CutsAtWholePixels) {
    quads({"x"}, 95);
    std::vector<Box> all;
    for (std::size_t i = 0; i < 17; ++i) {
        all.push_back(quad(i));
    }
    EXPECT_THAT(all, testing::Contains(Box{19, -19, 76, 0}));
}

} // namespace
} // namespace game
