/*
 * Maps each track to the list of ids that belong to it, with a single number made from the track's
 * two vertex ids as the key. The JSON form stores that number itself, so a change to the hash
 * makes saved data unreadable.
 */
#include "game/farm/walking/graph_accessibility.h"

#include "game/farm/walking/graph.h"

namespace game {

// A point on the track between vertices 12 and 7 gives 12 + 7 * 100000 = 700012. Keys stay
// distinct while ids are below 100000. Both vertices of the point must be set.
int GraphAccessibility::getGraphPointHash(const GraphPoint& point) {
    return getVertexPairHash(point.a->ID, point.b->ID);
}

const std::vector<int>* GraphAccessibility::getPointsBetweenVertecies(int p, int q) const {
    auto found = points_.find(getVertexPairHash(p, q));
    return found == points_.end() ? nullptr : &found->second;
}

void GraphAccessibility::fromJSON(const JSONObject& json) {
    auto entries = json.getArray("points");
    for (std::int32_t i = 0; entries && i < entries->Count(); ++i) {
        JSONArray entry = entries->getArray(i).value_or(JSONArray());
        // Entries without ids are left out, so a lookup gives either null or a list with something
        // in it.
        if (auto ids = JSONArray::readInt(entry.getArray(1)); !ids.empty()) {
            points_.set(entry.getInt(0), std::move(ids));
        }
    }
}

JSONObject GraphAccessibility::toJSON() const {
    JSONArray entries;
    for (const auto& [hash, ids] : points_) {
        JSONArray entry;
        entry.Add(hash);
        entry.Add(JSONArray::toArray(ids));
        entries.Add(entry);
    }
    JSONObject json;
    json.set("points", entries);
    return json;
}

} // namespace game
