/*
 * Moves heroes over the farm map for a scene and keeps a list of those still walking. moveTo puts
 * a hero in place at once or hands him to sendOff, which lists him if his walk began. areUnderWay
 * thins the list and tells whether somebody is left, and arriveAtOnce puts the rest at their
 * goals. Those who leave aren't listed. begin must have set the map before any other call.
 */
#include "game/farm/story/scene_walkers.h"

#include "engine/values/log.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/people/hero_3d.h"
#include "game/farm/people/world_heros_controller.h"
#include "game/farm/story/ser_task_action.h"

#include <fmt/format.h>

#include <utility>

namespace game {

void SceneWalkers::begin(WorldRenderer& map) {
    map_ = &map;
    walkers_.clear();
}

void SceneWalkers::moveTo(const SerTaskAction& action) {
    Hero3D* hero = map_->heroesController().showHero(action.heroId());
    Graph& graph = *map_->world()->graph;
    GraphVertex* place = graph.getVertexByTrackId(action.trackId());
    if (!place) {
        logWarning(fmt::format("Vertex not found {}", action.trackId()));
    }
    if (!hero || !place) {
        return;
    }
    WalkController& legs = hero->walkContorller();
    auto turn = static_cast<WalkTargetAction>(action.walkTargetAction());
    if (!action.animated()) {
        // Compared by position, so a hero who already stood there doesn't fade in again.
        Vec3 before = legs.isoTr->Position();
        legs.walkToGraphVertexImmediate(*place, turn);
        if (legs.isoTr->Position() != before) {
            hero->fadeIn();
        }
        map_->input->updateFollow(true);
        return;
    }
    graph.releaseTrack(); // several may come the same way
    if (GraphVertex* origin = graph.getVertexByTrackId(action.originId())) {
        constexpr float way = 6; // nobody waits long for him
        // Each listed walker adds one to the distance, so those from one origin don't start on the
        // same spot: with two in the list it is 6 + 2 = 8. The list is thinned only in
        // areUnderWay, so it may still count some who have arrived.
        float queue = static_cast<float>(walkers_.size());
        if (legs.standBefore(*place, *origin, way + queue)) {
            hero->fadeIn();
            if (map_->input->getFollowingTransform() == legs.isoTr) {
                map_->input->updateFollow(true);
            }
        } else {
            legs.walkToGraphVertexImmediate(*place, turn); // he can't walk there yet
        }
    }
    sendOff(legs, *place, turn);
}

void SceneWalkers::sendOff(WalkController& legs, GraphVertex& place, WalkTargetAction turn) {
    // Switched off before the walk is ordered, so that a callback that comes during the call isn't
    // overwritten. The callback holds a Ref and checks it, as the controller may be gone by then.
    // It also keeps the result of hurry() for as long as it exists itself.
    legs.canTeleport = false;
    legs.walkToGraphVertex(place, turn,
                           [walker = Ref<WalkController>(&legs), haste = legs.hurry()](bool) {
                               if (walker) {
                                   walker->canTeleport = true;
                               }
                           });
    if (legs.isWalking()) {
        walkers_.push_back({&legs, &place, turn});
    }
}

void SceneWalkers::leave(const SerTaskAction& action) {
    WorldHerosController& heroes = map_->heroesController();
    Hero3D* hero = heroes.getVisibleHero(action.heroId());
    GraphVertex* way = map_->world()->graph->getVertexByTrackId(action.trackId());
    if (hero && way) {
        heroes.sendAway(action.heroId(), *way);
    } else {
        heroes.hideHero(action.heroId());
    }
}

bool SceneWalkers::areUnderWay() {
    std::erase_if(walkers_,
                  [](const Walker& walker) { return !walker.legs || !walker.legs->isWalking(); });
    return !walkers_.empty();
}

void SceneWalkers::arriveAtOnce() {
    // The list is emptied first and the loop runs over the old content, so whatever the moves set
    // off can change walkers_ without breaking the loop.
    for (const Walker& walker : std::exchange(walkers_, {})) {
        if (walker.legs) {
            walker.legs->walkToGraphVertexImmediate(*walker.place, walker.turn);
        }
    }
}

} // namespace game
