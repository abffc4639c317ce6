#include "game/hub/lead_to_building.h"

#include "engine/values/log.h"
#include "game/farm/map/building_base.h"
#include "game/farm/map/world_renderer.h"
#include "game/hub/choose_level_scene.h"
#include "game/hub/lesson_stage.h"
#include "game/scenes/tutorial/lesson_step.h"

#include <utility>

namespace game {

Task<bool> leadToBuilding(ChooseLevelScene& hub, BuildingBase* building, std::string text) {
    if (!building) {
        logWarning("Can't focus on a building that isn't there: " + text);
        co_return false;
    }
    Ref<IsoTransform> place = building->parent->objectTransform;
    LessonStage stage(
        hub, {.isClickAllowed = [place](IsoTransform& tapped) { return place.get() == &tapped; }});
    hub.worldRenderer->input->centerCameraOn(*place, true);
    Task<> opening = nextRaise(hub.signalOnPopUpOpened);
    Task<bool> leading = teach(hub, {.text = std::move(text),
                                     .target = [place] { return &place->object(); },
                                     .isDone = [opening] { return opening.isDone(); }});
    co_return co_await leading;
}

} // namespace game
