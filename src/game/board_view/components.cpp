/*
 * Registers the four component classes of the board view with the engine, through a single call
 * from outside.
 */
#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/fruit_shadows.h"
#include "game/board_view/mouse_input.h"
#include "game/board_view/table_renderer.h"

namespace game {

void registerBoardViewComponents() {
    registerComponents<BasicAnimation, FruitShadows, MouseInput, TableRenderer>();
}

} // namespace game
