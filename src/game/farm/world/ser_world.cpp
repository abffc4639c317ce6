/*
 * Loads the farm from JSON, makes copies of it for drawing, and indexes its groups and objects by
 * id. A copy gets its own tree of groups but shares the walk graph and its accessibility. Both
 * ways of filling a world end with the indexing, which needs the finished root.
 */
#include "game/farm/world/ser_world.h"

namespace game {

void SerWorld::fromJSON(const JSONObject& json) {
    root = std::make_unique<SerGroup>(json.getObject("root").value_or(JSONObject()));
    graph = std::make_shared<Graph>();
    graph->fromJSON(json.getObject("graph").value_or(JSONObject()));
    graphAccessibility = std::make_shared<GraphAccessibility>();
    graphAccessibility->fromJSON(json.getObject("graphAccessibility").value_or(JSONObject()));
    cameraBorder = JSONArray::readAny<SerCameraBorderInfo>(
        json.getArray("camera"), [](const JSONArray& from, std::int32_t index) {
            JSONObject border = from.getObject(index).value_or(JSONObject());
            return SerCameraBorderInfo{
                static_cast<SerCameraBorderInfo::CameraBorder>(border.getInt("t")),
                SerObject::vector3FromJson(border, "p"), border.getInt("m")};
        });
    rebuildReferences();
}

std::unique_ptr<SerWorld> SerWorld::clone() const {
    auto copy = std::make_unique<SerWorld>();
    copy->root = root->clone();
    copy->graph = graph;
    // The graph is shared, so this acts on the same one that the source world and its other copies
    // use.
    copy->graph->releaseTrack();
    copy->graphAccessibility = graphAccessibility;
    copy->cameraBorder = cameraBorder;
    copy->rebuildReferences();
    return copy;
}

// The root keeps a plain pointer to this world, so the world must stay at its address while the
// tree is in use.
void SerWorld::rebuildReferences() {
    root->parentWorld = this;
    for (SerGroup* group : root->stateGroups) {
        // Groups that are merely conditional are in the list too, but have no id to be found by.
        if (!group->statesGroupId.empty()) {
            stateGroups.set(group->statesGroupId, group);
        }
    }
    for (SerObject* object : root->idObjects) {
        idObjects.set(object->id, object);
    }
}

} // namespace game
