/*
 * Holds the network of tracks, reads and writes it as JSON, and answers which vertices and points
 * a walker may use. The graph owns its vertices, while connections and the lookups by id and by
 * track name are plain pointers to them. Searches by place and by reach go through
 * isVertexActive(), which depends on the current day, the kind of walker and the marks that
 * walkers leave on their way. The day therefore has to be set, by setDay() or buildTrace(), before
 * such a question is asked.
 */
#include "game/farm/walking/graph.h"

#include "engine/values/log.h"
#include "game/farm/walking/graph_accessibility.h"
#include "game/farm/world/isometric.h"
#include "game/farm/world/ser_object.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

namespace game {

namespace {

float dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

// Projects the point onto the line and clamps the share to the segment. From (0,0,0) to (4,0,0)
// with the point (1,0,3) the share is 4 / 16 = 0.25, which gives (1,0,0). A segment without length
// gives its start instead of a division by zero.
Vec3 nearestOfSegment(Vec3 from, Vec3 to, Vec3 point) {
    Vec3 way = to - from;
    float length = dot(way, way);
    float share = length > 0 ? dot(point - from, way) / length : 0;
    return share <= 0 ? from : share >= 1 ? to : from + way * share;
}

} // namespace

Vec3 GraphVertex::screenPosition() const { return Isometric::IsoToScreen(position); }

Vec3 GraphPoint::screenPoint() const { return Isometric::IsoToScreen(point); }

// True for the same pair of ends in either order, and also when one point is a vertex at an end of
// the other's track: a point on vertex 5 shares a segment with any point between 5 and 7. Between
// such points one can walk straight, without a search.
bool GraphPoint::isSameSegment(const GraphPoint& p1, const GraphPoint& p2) {
    auto liesOn = [](const GraphPoint& vertex, const GraphPoint& segment) {
        return vertex.a == vertex.b && (vertex.a == segment.a || vertex.a == segment.b);
    };
    return (p1.a == p2.a && p1.b == p2.b) || (p1.a == p2.b && p1.b == p2.a) || liesOn(p1, p2) ||
           liesOn(p2, p1);
}

void Graph::fromJSON(const JSONObject& json) {
    struct Named {
        GraphVertex* vertex;
        std::optional<JSONArray> connections;
    };
    // Connections wait here until all vertices exist, because a record may name a neighbour that
    // comes later in the list.
    std::vector<Named> read;
    auto records = json.getArray("a");
    for (std::int32_t i = 0; records && i < records->Count(); ++i) {
        JSONObject record = records->getObject(i).value_or(JSONObject());
        int id = record.getInt("i");
        GraphVertex* vertex = getVertex(id);
        if (!vertex) {
            // createVertex() numbers by nextId_, so this gives the new vertex the id from the
            // record.
            nextId_ = id;
            vertex = &createVertex({});
        }
        vertex->position = SerObject::vector3FromJson(record, "p");
        vertex->heroId = static_cast<TrackHeroType>(record.getInt("h"));
        vertex->minDay = record.getInt("md");
        vertex->visitorStopPoint = record.getBool("vsp");
        // If an id comes twice, the later record wins: its values have overwritten the vertex, and
        // the connections of the earlier one are dropped here so that they aren't added as well.
        std::erase_if(read, [&](const Named& known) { return known.vertex == vertex; });
        read.push_back({vertex, record.getArray("c")});
    }
    for (const auto& [vertex, connections] : read) {
        if (!connections) {
            logWarning(fmt::format("No track leads to vertex {} of the map", vertex->ID));
            continue;
        }
        for (std::int32_t i = 0; i < connections->Count(); ++i) {
            JSONArray pair = connections->getArray(i).value_or(JSONArray());
            if (GraphVertex* neighbour = getVertex(pair.getInt(0))) {
                // Only this direction is added. A track that can be walked both ways has to be
                // listed at both of its vertices, as toJSON() writes it.
                vertex->connections.push_back({neighbour, pair.getFloat(1)});
            } else {
                logWarning(fmt::format("A track of the map leads from vertex {} to {}, which "
                                       "doesn't exist",
                                       vertex->ID, pair.getInt(0)));
            }
        }
    }
    // Reading leaves nextId_ behind the last id created, which need not be the highest. After ids
    // 7 and 3 it is 4, and this raises it to 8, so that a later createVertex() can't give out a
    // number that is taken.
    for (const auto& [id, vertex] : byId_) {
        nextId_ = std::max(nextId_, id + 1);
    }
    auto names = json.getArray("ti");
    for (std::int32_t i = 0; names && i < names->Count(); ++i) {
        JSONArray pair = names->getArray(i).value_or(JSONArray());
        // A name with an incomplete pair or an unknown vertex is skipped without a warning.
        if (GraphVertex* vertex = pair.Count() >= 2 ? getVertex(pair.getInt(1)) : nullptr) {
            setTrackId(pair.getString(0).value_or(""), *vertex);
        }
    }
}

JSONObject Graph::toJSON() const {
    JSONArray records;
    for (const auto& vertex : vertex_) {
        JSONObject record;
        record.set("i", vertex->ID);
        record.set("p", SerObject::vector3ToJson(vertex->position));
        // Optional fields are written only when they differ from the vertex's defaults, which
        // keeps the records short. The mark of an active path isn't written at all, as it belongs
        // to the running game.
        if (vertex->visitorStopPoint) {
            record.set("vsp", true);
        }
        if (vertex->minDay > 0) {
            record.set("md", vertex->minDay);
        }
        if (vertex->heroId != TrackHeroType::Other) {
            record.set("h", static_cast<int>(vertex->heroId));
        }
        std::vector<std::pair<int, float>> connections;
        for (const GraphVertex::Connection& track : vertex->connections) {
            connections.emplace_back(track.vertex->ID, track.length);
        }
        record.set("c", JSONArray::toArrayDictionary(connections));
        records.Add(record);
    }
    std::vector<std::pair<std::string, int>> names;
    for (const auto& [name, vertex] : trackIds_) {
        names.emplace_back(name, vertex->ID);
    }
    JSONObject json;
    json.set("a", records);
    json.set("ti", JSONArray::toArrayDictionary(names));
    return json;
}

GraphVertex& Graph::createVertex(Vec3 position) {
    // Each vertex has its own allocation, so its address stays the same when the vector grows. All
    // the plain pointers to vertices rely on that.
    auto& vertex = *vertex_.emplace_back(std::make_unique<GraphVertex>());
    vertex.ID = nextId_++;
    // The searches keep their notes in arrays and look them up by this index, so it must stay
    // equal to the vertex's place in vertex_.
    vertex.index = vertex_.size() - 1;
    vertex.position = position;
    byId_.set(vertex.ID, &vertex);
    return vertex;
}

void Graph::connectVertex(GraphVertex& a, GraphVertex& b) {
    if (&a == &b) {
        return;
    }
    // The length is measured now and kept. Once a vertex has moved, its tracks have to be
    // connected again, or searches go on with the old length.
    float length = distance(a.position, b.position);
    auto connect = [length](GraphVertex& from, GraphVertex& to) {
        auto known = std::ranges::find(from.connections, &to, &GraphVertex::Connection::vertex);
        if (known == from.connections.end()) {
            from.connections.push_back({&to, length});
        } else {
            known->length = length;
        }
    };
    connect(a, b);
    connect(b, a);
}

GraphVertex* Graph::getVertex(int id) const {
    auto found = byId_.find(id);
    return found == byId_.end() ? nullptr : found->second;
}

GraphVertex* Graph::getVertexByTrackId(std::string_view trackId) const {
    auto found = trackIds_.find(trackId);
    return found == trackIds_.end() ? nullptr : found->second;
}

std::vector<std::string> Graph::getTrackIdsForType(TrackHeroType type) const {
    std::vector<std::string> ids;
    for (const auto& [id, vertex] : trackIds_) {
        if (vertex->heroId == type) {
            ids.push_back(id);
        }
    }
    return ids;
}

bool Graph::isVertexActive(const GraphVertex& vertex, TrackHeroType type) const {
    // The type must match exactly: Other is a class of its own and not a pass for everybody.
    return currentDay_ >= vertex.minDay && !vertex.isOnActiveWalkingPath && vertex.heroId == type;
}

// Clears the marks of all walkers at once, also of those who are still on their way.
void Graph::releaseTrack() {
    for (const auto& vertex : vertex_) {
        vertex->isOnActiveWalkingPath = false;
    }
}

std::optional<GraphPoint> Graph::getNearestPoint(Vec3 position, TrackHeroType type,
                                                 float radius) const {
    std::optional<GraphPoint> nearest;
    float best = 0;
    for (const auto& vertex : vertex_) {
        // The radius is measured to the vertex and not to the track. In the middle of a track of
        // length 10, a radius of 5 finds nothing, although the distance to the track is 0. A
        // vertex without connections yields no point either.
        if (distance(vertex->position, position) >= radius || !isVertexActive(*vertex, type)) {
            continue;
        }
        for (const GraphVertex::Connection& track : vertex->connections) {
            // The far end is checked for its day only; it may be occupied or of another type.
            if (track.vertex->minDay > currentDay_) {
                continue; // or he would leave the path for one that isn't there yet
            }
            Vec3 point = nearestOfSegment(vertex->position, track.vertex->position, position);
            // `best` means something only once there is a first point, hence the test of `nearest`
            // before it. Of equally near points the first one found stays.
            if (float away = distance(point, position); !nearest || away < best) {
                nearest = {vertex.get(), track.vertex, point};
                best = away;
            }
        }
    }
    return nearest;
}

std::vector<GraphVertex*> Graph::traverseGraph(const std::vector<GraphVertex*>& initial,
                                               TrackHeroType type,
                                               const CanUseVertex& predicate) const {
    using enum TraverseMode;
    // An inactive vertex is None before the predicate is asked, so a predicate can narrow the
    // search but can't open a vertex that is closed to this type.
    auto modeOf = [&](const GraphVertex& vertex) {
        return !isVertexActive(vertex, type) ? None
               : predicate                   ? predicate(vertex)
                                             : PutToResultAndInvestigateNeighboors;
    };
    std::vector<GraphVertex*> waiting;
    for (GraphVertex* vertex : initial) {
        if (vertex && modeOf(*vertex) != None) {
            waiting.push_back(vertex);
        }
    }
    std::vector<GraphVertex*> result;
    std::vector<bool> visited(vertex_.size());
    // Goes depth first with a stack of its own. A vertex may wait there several times, as
    // neighbours are pushed unchecked; `visited` lets it count once, which also ends the search on
    // loops. The predicate may be asked more than once about an initial vertex, so it should give
    // the same answer each time.
    while (!waiting.empty()) {
        GraphVertex* vertex = waiting.back();
        waiting.pop_back();
        if (visited[vertex->index]) {
            continue;
        }
        visited[vertex->index] = true;
        TraverseMode mode = modeOf(*vertex);
        if (mode == PutToResultAndInvestigateNeighboors || mode == PutToResult) {
            result.push_back(vertex);
        }
        if (mode == PutToResultAndInvestigateNeighboors || mode == InvestigateNeighboors) {
            for (const GraphVertex::Connection& track : vertex->connections) {
                waiting.push_back(track.vertex);
            }
        }
    }
    return result;
}

std::vector<GraphPoint>
Graph::convertGraphVerticesIntoConnectedPoints(const std::vector<GraphVertex*>& vertices) {
    std::set<const GraphVertex*> known(vertices.begin(), vertices.end());
    std::set<int> done;
    std::vector<GraphPoint> points;
    for (GraphVertex* vertex : vertices) {
        for (const GraphVertex::Connection& track : vertex->connections) {
            // Both directions of a track have the same hash, so the second one is refused by the
            // set. Vertices 3 and 8 give 300008 either way. The point lies at the far end of the
            // direction that came first.
            if (known.contains(track.vertex) &&
                done.insert(GraphAccessibility::getVertexPairHash(vertex->ID, track.vertex->ID))
                    .second) {
                points.push_back({vertex, track.vertex, track.vertex->position});
            }
        }
    }
    return points;
}

} // namespace game
