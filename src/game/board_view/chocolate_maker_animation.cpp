/*
 * Lays a second sprite over each pot, equally wide and one step higher in depth, and keeps it
 * turning.
 */
#include "game/board_view/chocolate_maker_animation.h"

#include "game/board_view/basic_animation.h"

namespace game {

void ChocolateMaker_BasicAnimationExtension::onLayerCreated(TableSprite& pot, Vec2 place) {
    TableSprite* spoon = createSprite(2, config.drawZone, config.drawOrder + 1);
    parent->placeTextureOnTable(*spoon, pot.width(), place);
    spoon->node->setRotation(random_.range(0.0f, 360.0f));
    // Each round adds to the angle reached, so 810 degrees, two and a quarter turns, repeat
    // without a jump.
    tween->runAction(spoon->node, RepeatForever(RotateBy(5, 810)));
}

} // namespace game
