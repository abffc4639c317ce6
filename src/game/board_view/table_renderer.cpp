/*
 * Builds a board, or the cover over one, as textured quads in a single mesh. Pieces that belong to
 * a position pass through drawBorder, which computes their place, then drawFiller, which finds
 * their texture, and addQuad; strips of the cover enter at drawFiller. The helpers read table_ and
 * cellWidth_, so a building method sets these first, and table_ is null again once the positions
 * are done. The sprite chosen while building also decides whether draw() adds a shadow.
 */
#include "game/board_view/table_renderer.h"

#include "engine/drawing/painter.h"
#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "game/board_view/basic_animation.h"
#include "match3/board/model/table.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace game {

namespace {

// What covers a screen goes on beyond it, since the window may grow meanwhile.
constexpr float beyondScreen = 2000;

// The neighbours of a position, as they are drawn.
enum Side : unsigned {
    // One bit for each side, so that a set of neighbours fits in one number: Up and Left together
    // are 9.
    Up = 1,
    Down = 2,
    Right = 4,
    Left = 8,
    UpLeft = 16,
    UpRight = 32,
    DownLeft = 64,
    DownRight = 128,
};

struct Neighbour {
    Side side;
    Vec2 step;
};
constexpr Neighbour neighbours[] = {
    {Up, {0, 1}},      {Down, {0, -1}},   {Right, {1, 0}},      {Left, {-1, 0}},
    {UpLeft, {-1, 1}}, {UpRight, {1, 1}}, {DownLeft, {-1, -1}}, {DownRight, {1, -1}},
};

// What of the frame lies in a position without a cell, depending on where it has cells around it.
struct FrameRule {
    // These sides must have a cell,
    unsigned cells;
    // and these must have none. A side named in neither doesn't matter to the rule.
    unsigned gaps;
    TableTextures::TablePiece piece;
};
namespace T = TableTextures;
constexpr FrameRule frameRules[] = {
    {Up, 0, T::topBorder.S},
    {Up | Left, 0, T::innerBorder.WN},
    {Up | UpLeft, Left, T::sBorder.SW},
    {Up, Left | UpLeft, T::aBorder.SW},
    {Up | UpRight, Right, T::sBorder.SE},
    {Up, Right | UpRight, T::aBorder.SE},

    {Left, 0, T::topBorder.E},
    {Left | Down, 0, T::innerBorder.SW},
    {Left | DownLeft, Down, T::sBorder.ES},
    {Left, Down | DownLeft, T::aBorder.ES},
    {Left | UpLeft, Up, T::sBorder.EN},
    {Left, Up | UpLeft, T::aBorder.EN},

    {Down, 0, T::topBorder.N},
    {Down | Right, 0, T::innerBorder.ES},
    {Down | DownRight, Right, T::sBorder.NE},
    {Down, Right | DownRight, T::aBorder.NE},
    {Down | DownLeft, Left, T::sBorder.NW},
    {Down, Left | DownLeft, T::aBorder.NW},

    {Right, 0, T::topBorder.W},
    {Right | Up, 0, T::innerBorder.NE},
    {Right | UpRight, Up, T::sBorder.WN},
    {Right, Up | UpRight, T::aBorder.WN},
    {Right | DownRight, Down, T::sBorder.WS},
    {Right, Down | DownRight, T::aBorder.WS},

    {DownLeft, Down | Left, T::outerAngle.NE},
    {DownRight, Down | Right, T::outerAngle.WN},
    {UpLeft, Up | Left, T::outerAngle.ES},
    {UpRight, Up | Right, T::outerAngle.SW},
};

void addQuad(Mesh& mesh, const Box& place, const Box& uv) {
    // Read before the corners are added, since the triangles count from the quad's own first
    // vertex.
    int first = static_cast<int>(mesh.vertices.size());
    for (Vec2 corner : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}}) {
        mesh.vertices.push_back({place.at(corner), 0});
        mesh.uvs.push_back(uv.at(corner));
        // One colour per vertex keeps the arrays parallel, which setCellColour relies on when it
        // indexes colours by vertex.
        mesh.colours.push_back({});
    }
    for (int corner : {0, 1, 2, 0, 2, 3}) {
        mesh.triangles.push_back(first + corner);
    }
}

} // namespace

void TableRenderer::describe(ComponentClass& c) {
    MeshWidget::describe(c);
    c.optional("tableSprite", &TableRenderer::tableSprite);
    c.optional("tutorialSprite", &TableRenderer::tutorialSprite);
}

void TableRenderer::createNormalTable(const Table& newTable, int cellWidth, bool holes_inside) {
    sprite = tableSprite;
    table_ = &newTable;
    cellWidth_ = cellWidth;
    // With one ring of positions around the board.
    for (int x = -1; x <= newTable.width; ++x) {
        for (int y = -1; y <= newTable.height; ++y) {
            bool isInside = x >= 0 && x < newTable.width && y >= 0 && y < newTable.height;
            if (isShowableCell({x, y}) || (isInside && !holes_inside)) {
                // Noted before the quad is added, so it is the index of the first of the tile's
                // four vertices.
                tiles_.push_back(mesh.vertices.size());
                drawBorder(tileFor({x, y}), {x, y});
            } else {
                drawFrame({x, y});
            }
        }
    }
    table_ = nullptr;
}

void TableRenderer::setCellColour(Colour colour) {
    cellColour_ = colour;
    // Reaches the tiles built so far, so it has to be called after createNormalTable. The frame's
    // vertices are not in tiles_ and keep their colour.
    for (std::size_t first : tiles_) {
        std::fill_n(mesh.colours.begin() + static_cast<std::ptrdiff_t>(first), 4, colour);
    }
}

void TableRenderer::draw(Painter& painter) const {
    // The same mesh is drawn first in a flat colour, a little lower, so that it lies beneath the
    // board. A cover drawn with another sprite gets no shadow.
    if (sprite && sprite == tableSprite) {
        constexpr Colour shadow{0.23f, 0.1f, 0.35f, 0.24f};
        painter.within({{1, 0}, {0, 1}, {2, -7}}).mesh(sprite->region(), mesh, shadow);
    }
    MeshWidget::draw(painter);
}

bool TableRenderer::isShowableCell(Point p) const {
    // Also asked about positions beside the board; there, no cell counts as a gap.
    const Cell* cell = table_->getCell(p);
    return cell && cell->showable;
}

TableTextures::TablePiece TableRenderer::tileFor(Point p) const {
    return (p.x + p.y) % 2 == 0 ? TableTextures::ActiveOdd : TableTextures::ActiveEven;
}

void TableRenderer::drawFrame(Point p) {
    unsigned cells = 0;
    for (const Neighbour& neighbour : neighbours) {
        // The steps are in drawn directions and p is in the table's, so a step is converted before
        // it is added. Otherwise the frame of a turned board would face the wrong way.
        Point step(table_->direction_rotateAnchorPoint(neighbour.step));
        cells |= isShowableCell(p + step) ? neighbour.side : 0u;
    }
    for (const FrameRule& rule : frameRules) {
        // Masks out the sides that don't matter. Up and UpLeft are 17: the rule {Up, Left |
        // UpLeft} keeps 17 where it wants 1 and fails, while {Up | UpLeft, Left} keeps 17 and
        // wants 17.
        if ((cells & (rule.cells | rule.gaps)) == rule.cells) {
            drawBorder(rule.piece, p);
        }
    }
}

void TableRenderer::drawBorder(const TablePiece& piece, Point p) {
    Vec2 corner = table_->direction_modifier(p) * static_cast<float>(cellWidth_);
    float unit = static_cast<float>(cellWidth_) / TableTextures::Cell;
    // All edges lie on one grid of whole pixels, or light would shine through between two pieces.
    const Box& c = piece.cellRect;
    // Rounds the edges themselves rather than a corner and a size. With a cellWidth of 72, the
    // edge at 20 falls on 14.4 in the first position and becomes 14, both for the corner piece
    // that ends there and for the middle piece that begins there.
    Box place{std::rint(unit * c.left + corner.x), std::rint(unit * c.bottom + corner.y),
              std::rint(unit * c.right + corner.x), std::rint(unit * c.top + corner.y)};
    // Added after the rounding, so the offset shifts all pieces alike and opens no gaps.
    drawFiller(piece, place.movedBy(backgroundOffset_));
}

void TableRenderer::drawFiller(const TablePiece& piece, const Box& place) {
    const Box& texels = piece.textureRect;
    constexpr float size = TableTextures::TextureSize;
    // Texture coordinates run from 0 to 1: texels 1 to 99 of a sheet of 500 become 0.002 to 0.198.
    addQuad(mesh, place,
            {texels.left / size, texels.bottom / size, texels.right / size, texels.top / size});
}

// Answers where the board lies on the cover.
Box TableRenderer::coverBoard(const Table& newTable, int cellWidth,
                              const std::vector<Point>& windows, const Widget& background,
                              const BasicAnimation& view) {
    sprite = tutorialSprite;
    table_ = &newTable;
    cellWidth_ = cellWidth;
    Vec2 corner = object().directionToLocal(view.tableRenderer->worldCorners()[0]).xy();
    // Moves the origin from the background's middle to its lower left corner. On a background of
    // 800 x 600, a board corner at (-250, -200) comes to (150, 100).
    backgroundOffset_ = corner + Vec2{static_cast<float>(background.width()) / 2,
                                      static_cast<float>(background.height()) / 2};
    newTable.forEach([&](const Cell*, Point p) {
        if (std::find(windows.begin(), windows.end(), p) == windows.end()) {
            drawBorder(TableTextures::TutorialFill, p);
        }
    });
    table_ = nullptr;
    Size cells = newTable.direction_widthHeight(newTable.width, newTable.height);
    return Box{0, 0, static_cast<float>(cells.width * cellWidth),
               static_cast<float>(cells.height * cellWidth)}
        .movedBy(backgroundOffset_);
}

void TableRenderer::createInvertedTable(const Table& newTable, int cellWidth,
                                        const std::vector<Point>& show_points,
                                        const Widget& scene_background,
                                        const BasicAnimation& basic_animation) {
    Box board = coverBoard(newTable, cellWidth, show_points, scene_background, basic_animation);
    Box all{-beyondScreen, -beyondScreen,
            static_cast<float>(scene_background.width()) + beyondScreen,
            static_cast<float>(scene_background.height()) + beyondScreen};
    // The outer strips take the full height and the inner two just the board's width, so they
    // touch without overlapping.
    for (const Box& strip : {Box{all.left, all.bottom, board.left, all.top},
                             Box{board.left, all.bottom, board.right, board.bottom},
                             Box{board.left, board.top, board.right, all.top},
                             Box{board.right, all.bottom, all.right, all.top}}) {
        drawFiller(TableTextures::TutorialFill, strip);
    }
}

void TableRenderer::createInvertedTableForBoosterUsage(const Table& newTable, int cellWidth,
                                                       const std::vector<Point>& showPoints,
                                                       const Widget& sceneBackground,
                                                       const BasicAnimation& basicAnimation,
                                                       const Widget* boosterSprite) {
    Box board = coverBoard(newTable, cellWidth, showPoints, sceneBackground, basicAnimation);
    Box screen{-beyondScreen, -beyondScreen,
               static_cast<float>(sceneBackground.width()) + beyondScreen,
               static_cast<float>(sceneBackground.height()) + beyondScreen};
    std::vector<Box> strips{{board.left, screen.bottom, board.right, board.bottom},
                            {board.left, board.top, board.right, screen.top}};
    Box button;
    if (boosterSprite) {
        // Measured against the board's renderer and shifted like the board, so that it can be
        // compared with the strips.
        button = boxIn(&basicAnimation.tableRenderer->object(), boosterSprite->object(),
                       boosterSprite->box())
                     .movedBy(backgroundOffset_);
    }
    for (const Box& side : {Box{screen.left, screen.bottom, board.left, screen.top},
                            Box{board.right, screen.bottom, screen.right, screen.top}}) {
        // The button's centre decides which side is cut. Without a button, or with its centre
        // elsewhere, the side stays whole.
        if (!boosterSprite || !side.contains(button.centre())) {
            strips.push_back(side);
            continue;
        }
        // Four strips surround the button. If it spans 40 to 120 across and 300 to 360 up,
        // full-height strips end at 40 and begin at 120, and between them lie one above 360 and
        // one below 300.
        strips.push_back({side.left, side.bottom, button.left, side.top});
        strips.push_back({button.left, button.top, button.right, side.top});
        strips.push_back({button.left, side.bottom, button.right, button.bottom});
        strips.push_back({button.right, side.bottom, side.right, side.top});
    }
    for (const Box& strip : strips) {
        drawFiller(TableTextures::TutorialFill, strip);
    }
}

} // namespace game
