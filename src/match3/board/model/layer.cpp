/*
 * Replaces a multi-layer's cells with the pairs read from JSON; an empty array leaves none, and
 * values after the second in an entry are ignored.
 */
#include "match3/board/model/layer.h"

#include "framework/json/json_object.h"

namespace match3 {

void MultiLayer::readPointsFromJSON(const JSONArray& js_points) {
    points.clear();
    for (int i = 0; i < js_points.Count(); ++i) {
        if (auto point = js_points.getArray(i); point && point->Count() >= 2) {
            points.emplace_back(point->getInt(0), point->getInt(1));
        }
    }
}

} // namespace match3
