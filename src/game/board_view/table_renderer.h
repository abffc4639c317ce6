#pragma once

#include "engine/ui/mesh_widget.h"
#include "game/board_view/fwd.h"
#include "game/board_view/table_textures.h"

#include <memory>
#include <vector>

namespace engine {
class Widget;
}

namespace game {

class BasicAnimation;

// Draws what lies under a board, its cells and the frame around them, as one mesh. For tutorials it
// draws the opposite: a dark cover over everything but some cells. Each call adds to what is there.
class TableRenderer final : public MeshWidget {
public:
    static void describe(ComponentClass& c);

    std::shared_ptr<const Sprite> tableSprite;
    std::shared_ptr<const Sprite> tutorialSprite;

    // Laid over the cells, not over the frame.
    Colour cellColour() const { return cellColour_; }
    void setCellColour(Colour colour);

    void draw(Painter& painter) const override;

    // With holes, cells that are missing inside the board get a frame; without, they look like any
    // other.
    void createNormalTable(const Table& newTable, int cellWidth, bool holes_inside);

    // The cover is as large as the background; the view tells where the board is.
    void createInvertedTable(const Table& newTable, int cellWidth,
                             const std::vector<Point>& show_points, const Widget& scene_background,
                             const BasicAnimation& basic_animation);
    // Leaves a window for the booster's button as well, which stands beside the board.
    void createInvertedTableForBoosterUsage(const Table& newTable, int cellWidth,
                                            const std::vector<Point>& showPoints,
                                            const Widget& sceneBackground,
                                            const BasicAnimation& basicAnimation,
                                            const Widget* boosterSprite);

private:
    using TablePiece = TableTextures::TablePiece;

    bool isShowableCell(Point p) const;
    TablePiece tileFor(Point p) const;
    void drawFrame(Point p);
    Box coverBoard(const Table& newTable, int cellWidth, const std::vector<Point>& windows,
                   const Widget& background, const BasicAnimation& view);
    // In a position of the board, also one beside it.
    void drawBorder(const TablePiece& piece, Point p);
    // Stretched over a part of the widget.
    void drawFiller(const TablePiece& piece, const Box& place);

    std::vector<std::size_t> tiles_; // the first vertex of each cell
    Colour cellColour_;
    const Table* table_ = nullptr; // while something is being built
    int cellWidth_ = 0;
    Vec2 backgroundOffset_;
};

} // namespace game
