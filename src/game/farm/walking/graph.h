#pragma once

#include "engine/values/ordered_map.h"
#include "engine/values/vector.h"
#include "framework/json/json_object.h"
#include "game/fwd.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace game {

// Who may use a track. Each class of walkers has tracks of its own.
enum class TrackHeroType { Other, MainHero, Ommeline, Grandpa, OrdersCar };

// A place where tracks meet.
struct GraphVertex {
    struct Connection {
        GraphVertex* vertex;
        float length;
    };

    int ID = 0;
    std::size_t index = 0; // in the graph
    Vec3 position;         // in isometric space
    TrackHeroType heroId = TrackHeroType::Other;
    int minDay = 0;                     // the first day on which it may be used; 0 is always
    bool visitorStopPoint = false;      // for whoever draws the map
    bool isOnActiveWalkingPath = false; // somebody is on the way there
    std::vector<Connection> connections;

    Vec3 screenPosition() const;
};

// A place on the track between two vertices, or on a vertex, which then is both.
struct GraphPoint {
    GraphVertex* a = nullptr;
    GraphVertex* b = nullptr;
    Vec3 point;

    Vec3 screenPoint() const;
    static GraphPoint on(GraphVertex& vertex) { return {&vertex, &vertex, vertex.position}; }
    static bool isSameSegment(const GraphPoint& p1, const GraphPoint& p2);
};

// A way from one point to another.
struct GraphTrace {
    GraphPoint startPoint;
    GraphPoint endPoint;
    std::vector<GraphVertex*> track; // from the target's side back to the start
};

// The tracks on which everybody on the farm walks. One graph serves all drawings of the farm.
class Graph final : public JSONSupport {
public:
    enum class TraverseMode {
        PutToResultAndInvestigateNeighboors,
        PutToResult,
        InvestigateNeighboors,
        None
    };
    using CanUseVertex = std::function<TraverseMode(const GraphVertex&)>;

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;

    GraphVertex& createVertex(Vec3 position);
    // Two that are connected already get the track's new length.
    void connectVertex(GraphVertex& a, GraphVertex& b);

    const std::vector<std::unique_ptr<GraphVertex>>& getAllVertex() const { return vertex_; }
    GraphVertex* getVertex(int id) const;
    GraphVertex* getVertexByTrackId(std::string_view trackId) const;
    void setTrackId(std::string_view trackId, GraphVertex& vertex) {
        trackIds_.set(trackId, &vertex);
    }
    std::vector<std::string> getTrackIdsForType(TrackHeroType type) const;

    // What opens later doesn't exist yet. A search for a way tells its own day.
    void setDay(int day) { currentDay_ = day; }
    bool isVertexActive(const GraphVertex& vertex, TrackHeroType type) const;
    void releaseTrack();

    // On the tracks at vertices nearer than `radius`.
    std::optional<GraphPoint> getNearestPoint(Vec3 position, TrackHeroType type,
                                              float radius) const;
    std::optional<GraphTrace> buildTrace(const GraphPoint& start, const GraphPoint& end, int day,
                                         TrackHeroType type);
    // Everything that can be reached from there. Without a predicate all of it is in the result.
    std::vector<GraphVertex*> traverseGraph(const std::vector<GraphVertex*>& initial,
                                            TrackHeroType type,
                                            const CanUseVertex& predicate = {}) const;
    // Each track between two of these vertices, once.
    static std::vector<GraphPoint>
    convertGraphVerticesIntoConnectedPoints(const std::vector<GraphVertex*>& vertices);

private:
    std::vector<std::unique_ptr<GraphVertex>> vertex_; // in the order of the file
    OrderedMap<int, GraphVertex*> byId_;
    OrderedMap<std::string, GraphVertex*> trackIds_;
    int currentDay_ = 0;
    int nextId_ = 1;
};

} // namespace game
