/*
 * Plays the two records of a turning plate: one moves a piece to its new cell, the other turns the
 * picture of the plate. Both last the same share of their record's time. Pieces are found by id,
 * the plate through the layers of its cell.
 */
#include "game/board_view/plate_animation.h"

#include "game/board_view/basic_animation.h"
#include "match3/board/timeline/state_change.h"

namespace game {

namespace {
// A record of 0.5 seconds is played in 0.45.
constexpr float share = 0.9f; // of its time: it stands before the next records begin
}

void Plate_BasicAnimation::registerStateListeners(StateRouter& router) {
    router.registerNewStateListener(kind.config.StateZone, kind.StateTagPlate,
                                    bind(std::ref(*this), &Plate_BasicAnimation::onAction));
}

void Plate_BasicAnimation::onAction(const StateChange& change) {
    if (change.newState == kind.StateMoveFruit) {
        moveFruit(change);
    } else if (change.newState == kind.StateRotatePlate) {
        rotatePlate(change);
    }
}

void Plate_BasicAnimation::moveFruit(const StateChange& change) {
    auto* move = change.argumentAs<PlateMove>();
    TableSprite* sprite = move ? parent->pieces.getTableSprite(change.textureId) : nullptr;
    if (sprite) {
        parent->fitIntoCell(*sprite, move->to);
        // Stops only earlier movement, so that other actions, such as a change of scale, run on.
        tween->stopAllActionsByField(sprite->node, UTweenAction::Position);
        tween->runAction(sprite->node,
                         MoveTo(change.durationTime() * share, parent->pointToPoint(move->to)));
    }
}

void Plate_BasicAnimation::rotatePlate(const StateChange& change) {
    auto& layers = parent->getFruitCell(change.point).layerTextures;
    auto plate = layers.find(kind.config.layerInfo.layerId);
    if (plate != layers.end() && plate->second.texture) {
        const Ref<UTweenable>& node = plate->second.texture->node;
        tween->stopAllActionsByField(node, UTweenAction::Rotation);
        // Turns on from the present angle and not to a fixed one: two full turns of this kind
        // bring the plate from 0 to 180.
        tween->runAction(node, RotateBy(change.durationTime() * share, 90));
    }
}

} // namespace game
