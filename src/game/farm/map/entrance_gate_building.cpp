#include "game/farm/map/entrance_gate_building.h"

#include "engine/drawing/renderer.h"
#include "framework/tweens/tween_manager.h"
#include "game/farm/map/map_config.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/world/isometric.h"

#include <utility>

namespace game {

namespace {

const Vec3 Place{0.11f, -0.22f, 0.06f}; // from the middle of the gateway
const Vec3 Way{0, 0, 2.8f};             // behind the fence

} // namespace

void EntranceGateBuilding::onInit() {
    Object& gate = Object::create("gate", object().parent());
    gate.add<SpriteRenderer>().sprite = MapConfig::mapSprite("gate_closed");
    gate_ = &gate.add<IsoTransform>();
    gate_->sortingAnchor = parent->sortingAnchor;
    gate_->setSize(parent->size);
    gate_->setPosition(parent->position + Place);
}

void EntranceGateBuilding::slideTo(float share) {
    if (std::exchange(share_, share) != share) {
        Vec3 end = parent->position + Place + Way * share;
        worldRenderer().tween->stopAllActions(&gate_->tweenNode());
        worldRenderer().tween->runAction(&gate_->tweenNode(),
                                         MoveTo(0.8f, Isometric::IsoToScreen(end).xy()));
    }
}

} // namespace game
