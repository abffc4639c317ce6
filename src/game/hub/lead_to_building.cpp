#include "game/hub/lead_to_building.h"

#include "engine/drawing/renderer.h"
#include "engine/values/log.h"
#include "game/farm/map/building_base.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/world/isometric.h"
#include "game/hub/choose_level_scene.h"
#include "game/hub/lesson_stage.h"
#include "game/scenes/tutorial/lesson_step.h"

#include <utility>

namespace game {

namespace {

// Such as a barn: with the heroine above it, she would lie on its roof.
bool isHigh(const SpriteRenderer& picture) {
    constexpr float height = 5;
    return picture.size().y > Isometric::IsoToScreen({0, height, 0}).y;
}

// From further away, so that she has room below it.
void showAboveHer(IsoInput& camera, const IsoTransform& place, const SpriteRenderer& picture) {
    constexpr float farAway = 0.9f;
    Vec2 middle = place.object().worldPosition().xy();
    camera.setTemporaryZoomLevel(farAway);
    if (!camera.showAbove(Box::around(middle, picture.size()), 0, 0.6f)) {
        // Something still higher, such as a mill: as high as the land's border allows, without the air
        // above its picture. She may stand before its foot.
        Vec2 size{picture.size().x, 0.8f * picture.size().y};
        camera.showAbove(Box::around(middle, size), -0.5f, 1);
    }
}

} // namespace

Task<bool> leadToBuilding(ChooseLevelScene& hub, const char* name, BuildingBase* building,
                          std::string text) {
    if (!building) {
        logWarning(std::string("Can't focus on ") + name);
        co_return false;
    }
    Ref<IsoTransform> place = building->parent->objectTransform;
    LessonStage stage(
        hub, {.isClickAllowed = [place](IsoTransform& tapped) { return place.get() == &tapped; }});
    hub.worldRenderer->input->centerCameraOn(*place, true);
    Task<> opening = nextRaise(hub.signalOnPopUpOpened);
    if (const auto* picture = place->object().find<SpriteRenderer>(); picture && isHigh(*picture)) {
        showAboveHer(*hub.worldRenderer->input, *place, *picture);
    }
    // Until the view stands still she doesn't know where there is room for her.
    co_await seconds(0.8);
    Task<bool> leading = teach(hub, {.text = std::move(text),
                                     .target = [place] { return &place->object(); },
                                     .isDone = [opening] { return opening.isDone(); }});
    co_return co_await leading;
}

} // namespace game
