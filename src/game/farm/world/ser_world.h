#pragma once

#include "engine/values/ordered_map.h"
#include "game/farm/walking/graph.h"
#include "game/farm/walking/graph_accessibility.h"
#include "game/farm/world/ser_group.h"

#include <memory>
#include <string>
#include <vector>

namespace game {

struct SerCameraBorderInfo {
    // The sides of the land that the camera may show.
    enum class CameraBorder { Top, Bottom, Left, Right };

    CameraBorder type = CameraBorder::Top;
    Vec3 position; // a point of the border, in isometric space
    int minDay = 0;
};

// The farm, from the resource "world". What is read stays as it is: whoever draws the farm draws a
// copy, whose states and objects it may change.
class SerWorld final : public JSONSupport {
public:
    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
    std::unique_ptr<SerWorld> clone() const;

    std::unique_ptr<SerGroup> root;
    std::shared_ptr<Graph> graph; // shared with all copies, like the next one
    std::shared_ptr<GraphAccessibility> graphAccessibility;
    std::vector<SerCameraBorderInfo> cameraBorder;

    OrderedMap<std::string, SerGroup*> stateGroups;
    OrderedMap<std::string, SerObject*> idObjects;

    // From here on, what only a drawn map has.
    Ref<WorldRenderer> worldRenderer;
    OrderedMap<std::string, std::string> heroSpawningPoints; // from character to track

private:
    void rebuildReferences();
};

} // namespace game
