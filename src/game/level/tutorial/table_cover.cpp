/*
 * Darkens a level around chosen cells by letting the tutorial's own TableRenderer draw an inverted
 * copy of the board. Both prepare functions look up the board and the background in the scene, lay
 * the cover over the background and pass on the cell size as it is on screen. The variant for
 * boosters also hands over a button and clips the dark panel around the board's rectangle. The
 * tutorial must already hold its renderer and its overlay, as both are used without a check.
 */
#include "game/level/tutorial/table_cover.h"

#include "engine/ui/panel.h"
#include "engine/ui/sprite_widget.h"
#include "game/board_view/basic_animation.h"
#include "game/level/level_scene.h"
#include "game/level/score_panel.h"
#include "game/scenes/tutorial/circle_overlay.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/tutorial/tutorial_overlay.h"
#include "game/scenes/widgets/full_screen_background.h"
#include "game/scenes/widgets/upright_place.h"
#include "match3/board/model/table.h"

#include <cmath>

namespace game {

namespace {

const Widget& backgroundOf(const LevelScene& scene) {
    return *scene.object().findInChildren<FullScreenBackground>()->background;
}

TableRenderer& coverOver(const Widget& background, Tutorial& tutorial) {
    auto* cover = tutorial.object().findInChildren<TableRenderer>();
    // Half the background's size to the left and down: one of 800 by 600 puts the cover at (-400,
    // -300).
    cover->object().setLocalPosition({-static_cast<float>(background.width()) / 2,
                                      -static_cast<float>(background.height()) / 2, 0});
    return *cover;
}

// It is scaled when the window has changed since the level began.
int cellSizeOnScreen(const BasicAnimation& board) {
    // Rounded, not cut off: a cell of 75 on a board scaled to 0.85 is 63.75 and becomes 64.
    return static_cast<int>(
        std::lround(static_cast<float>(board.cell_size) * board.object().localScale().x));
}

} // namespace

Vec2 placeBesideBoard(const LevelScene& scene) {
    constexpr float flowers = 40; // below her, which would hang over the board
    Vec2 aims = getCenterPosition(scene, scene.object().findInChildren<ScorePanel>()->object());
    return aims + Vec2{0, isWindowUpright() ? flowers * scene.scale() : 0};
}

void prepareTutorialOverlay(Tutorial& tutorial, const LevelScene& scene,
                            const std::vector<Point>& bright) {
    const auto* board = scene.object().findInChildren<BasicAnimation>();
    const Widget& background = backgroundOf(scene);
    coverOver(background, tutorial)
        .createInvertedTable(*board->table_info, cellSizeOnScreen(*board), bright, background,
                             *board);
}

void prepareTutorialOverlayForBoosterUsage(Tutorial& tutorial, const LevelScene& scene,
                                           const std::vector<Point>& bright, const Widget* button) {
    const auto* board = scene.object().findInChildren<BasicAnimation>();
    const Table& table = *board->table_info;
    const Widget& background = backgroundOf(scene);
    coverOver(background, tutorial)
        .createInvertedTableForBoosterUsage(table, cellSizeOnScreen(*board), bright, background,
                                            *board, button);

    // Whole numbers are the centres of cells, so the edges of the board lie half a cell further
    // out. With 9 columns x runs from -0.5 to 8.5, which is 9 cells.
    auto corner = [&](float x, float y) {
        return scene.object().pointToLocal(board->tablePointToRealWorldSpace({x, y})).xy();
    };
    Vec2 first = corner(-0.5f, -0.5f);
    Vec2 last =
        corner(static_cast<float>(table.width) - 0.5f, static_cast<float>(table.height) - 0.5f);
    Panel& dark = *tutorial.overlay->cover;
    dark.setClipping(Clipping::Outside);
    // A region is given by its centre and size. The size is taken without sign, since the second
    // corner may lie below or left of the first once both are in the scene's space.
    dark.setClipRegion((first + last) * 0.5f,
                       {std::abs(last.x - first.x), std::abs(last.y - first.y)});
}

} // namespace game
