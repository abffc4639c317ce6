#include "game/devtools/farm/walk_debugger.h"

#include "engine/drawing/camera.h"
#include "engine/input/input.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/touch.h"
#include "engine/values/log.h"
#include "game/devtools/farm/map_creator.h"
#include "game/devtools/farm/track_point.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/people/hero_3d.h"
#include "game/farm/people/world_heros_controller.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/world/isometric.h"

#include <fmt/format.h>

namespace game {

void WalkDebugger::describe(ComponentClass& c) {
    c.optional("root", &WalkDebugger::root);
    c.optional("dayId", &WalkDebugger::dayId);
}

void WalkDebugger::onEnable() { othersRest_ = WorldHerosController::turnOff(); }
void WalkDebugger::onDisable() { othersRest_ = nullptr; }

Hero3D* WalkDebugger::getHero() {
    auto* map = hero_ ? nullptr : Object::findAnywhere<WorldRenderer>();
    if (map && map->isDrawn()) {
        hero_ = map->heroesController().getHero("Hero");
        if (hero_ && root && root->tracksRoot) {
            hero_->walkContorller().graph = GraphBuilder::readGraph(*root->tracksRoot);
        }
    }
    return hero_.get();
}

Vec3 WalkDebugger::getIsoCoordinated(Vec2 point) {
    // Of all places on that line of sight the one without height.
    float height = Isometric::ScreenToIso({point.x, point.y, 0}).y;
    float fall = Isometric::ScreenToIso({0, 0, 1}).y;
    return Isometric::ScreenToIso({point.x, point.y, -height / fall});
}

void WalkDebugger::onUpdate() {
    constexpr float stillAClick = 30; // pixels
    const KeyState& button = input().mouseButton();
    Vec2 mouse = input().mousePosition();
    if (button.down) {
        pressedAt_ = mouse;
    }
    IsoInput* map = IsoInput::currentInput();
    if (!button.up || !map || distance(mouse, pressedAt_) > stillAClick ||
        uiTouches().objectBelow() || !getHero()) {
        return;
    }
    Vec2 point = map->object().find<Camera>()->screenToWorld(mouse).xy();
    Vec3 place = getIsoCoordinated(point);
    logInfo(fmt::format("Click point={} {}/{} {}", point.x, point.y, place.x, place.z));
    TaskManager::Instance().overrideDayId = dayId;
    hero_->walkContorller().walkStrictToPoint(place, 0, WalkTargetAction::Auto, [](bool) {});
}

} // namespace game
