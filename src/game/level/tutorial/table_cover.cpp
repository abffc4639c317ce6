#include "game/level/tutorial/table_cover.h"

#include "engine/ui/sprite_widget.h"
#include "game/board_view/basic_animation.h"
#include "game/level/level_scene.h"
#include "game/scenes/tutorial/tutorial.h"
#include "game/scenes/widgets/full_screen_background.h"

namespace game {

void coverTable(Tutorial& tutorial, const LevelScene& scene, const std::vector<Point>& bright) {
    const auto* board = scene.object().findInChildren<BasicAnimation>();
    const Widget& background = *scene.object().findInChildren<FullScreenBackground>()->background;
    auto* cover = tutorial.object().findInChildren<TableRenderer>();
    cover->object().setLocalPosition({-static_cast<float>(background.width()) / 2,
                                      -static_cast<float>(background.height()) / 2, 0});
    cover->createInvertedTable(*board->table_info, board->cell_size, bright, background, *board);
}

} // namespace game
