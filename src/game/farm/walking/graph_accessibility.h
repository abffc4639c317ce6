#pragma once

#include "engine/values/ordered_map.h"
#include "framework/json/json_object.h"
#include "game/fwd.h"

#include <algorithm>
#include <vector>

namespace game {

struct GraphPoint;

// Which things on the map can be used from which track, by the numbers of their click actions.
class GraphAccessibility final : public JSONSupport {
public:
    // Names a track by its two ends, in whichever order.
    static int getVertexPairHash(int p, int q) { return std::max(p, q) + std::min(p, q) * 100000; }
    static int getGraphPointHash(const GraphPoint& point);

    const std::vector<int>* getPointsBetweenVertecies(int p, int q) const;

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;

private:
    OrderedMap<int, std::vector<int>> points_;
};

} // namespace game
