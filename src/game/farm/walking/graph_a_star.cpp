/*
 * Finds a way over the tracks with an A* search. Graph::buildTrace() sets the day and runs a
 * search object that lives for this one call. The search starts from both ends of the start's
 * track, takes the open vertex with the lowest estimate again and again, and notes the best
 * arrival at the target's track. The way is then read backwards through the links that each vertex
 * keeps to the one before it. The estimate is the straight distance, so the result is the shortest
 * only if no track is recorded as shorter than that.
 */
#include "game/farm/walking/graph.h"

#include <limits>

// The shortest way between two points on tracks. The vertices at both ends of the start's track are
// where it begins, whoever may be there; a way ends at one of the two vertices of the target's track.

namespace game {

namespace {

constexpr float Unknown = std::numeric_limits<float>::max();

class GraphAStar {
public:
    GraphAStar(const Graph& graph, const GraphPoint& start, const GraphPoint& end,
               TrackHeroType type)
        : graph_(graph), start_(start), end_(end), type_(type),
          nodes_(graph.getAllVertex().size()) {}

    std::optional<GraphTrace> buildTrace() {
        // No vertex lies between the two points, so the track is empty and the walker goes
        // straight to the end.
        if (GraphPoint::isSameSegment(start_, end_)) {
            return GraphTrace{start_, end_, {}};
        }
        reach(*start_.a, distance(start_.a->position, start_.point), nullptr);
        // If the start is on a vertex, both ends are the same one, and this second call changes
        // nothing because its way isn't shorter.
        reach(*start_.b, distance(start_.b->position, start_.point), nullptr);
        while (GraphVertex* current = takeNearest()) {
            // Estimates don't shrink along a way, so once the nearest open vertex is worse than
            // the arrival already found, nothing better can follow.
            if (last_ && node(*current).total > shortest_) {
                break;
            }
            // Only the two start vertices can get here inactive, since neighbours are checked
            // before they are reached. Such a vertex may itself be the arrival, but the search
            // doesn't go on from it.
            if (!graph_.isVertexActive(*current, type_)) {
                continue;
            }
            for (const GraphVertex::Connection& track : current->connections) {
                if (!node(*track.vertex).isClosed) {
                    if (graph_.isVertexActive(*track.vertex, type_)) {
                        reach(*track.vertex, node(*current).way + track.length, current);
                    } else {
                        // Closed without being opened, so that it isn't checked again from its
                        // other neighbours.
                        node(*track.vertex).isClosed = true;
                    }
                }
            }
        }
        return last_ ? std::optional(trace()) : std::nullopt;
    }

private:
    struct Node {
        float way = Unknown;   // from the start to here
        float total = Unknown; // the way, and what is left as the crow flies
        GraphVertex* cameFrom = nullptr;
        bool isOpen = false;
        bool isClosed = false;
    };

    Node& node(const GraphVertex& vertex) { return nodes_[vertex.index]; }

    void reach(GraphVertex& vertex, float way, GraphVertex* from) {
        Node& reached = node(vertex);
        if (!reached.isOpen) {
            reached.isOpen = true;
            open_.push_back(&vertex);
        }
        // A vertex that is open already is changed in place when a shorter way turns up; it must
        // not be put into the list twice.
        if (way >= reached.way) {
            return;
        }
        reached.way = way;
        reached.total = way + distance(vertex.position, end_.point);
        reached.cameFrom = from;
        // At an end of the target's track the estimate is the real rest of the way, so the totals
        // of both ends can be compared. A way of 10 with 3 left gives 13 and beats a way of 12
        // with 4 left.
        if ((&vertex == end_.a || &vertex == end_.b) && (!last_ || reached.total < shortest_)) {
            last_ = &vertex;
            shortest_ = reached.total;
        }
    }

    // The first of equals.
    GraphVertex* takeNearest() {
        if (open_.empty()) {
            return nullptr;
        }
        // A plain scan instead of a heap, because reach() changes the totals of vertices that are
        // already in the list.
        auto nearest = open_.begin();
        for (auto vertex = open_.begin(); vertex != open_.end(); ++vertex) {
            if (node(**vertex).total < node(**nearest).total) {
                nearest = vertex;
            }
        }
        GraphVertex* taken = *nearest;
        open_.erase(nearest);
        node(*taken).isClosed = true;
        return taken;
    }

    GraphTrace trace() {
        GraphTrace found{start_, end_, {}};
        // The start vertices have no predecessor, which ends the loop.
        for (GraphVertex* vertex = last_; vertex; vertex = node(*vertex).cameFrom) {
            found.track.push_back(vertex);
        }
        return found;
    }

    const Graph& graph_;
    // Held by reference: both points must outlive the search. The trace gets copies of them.
    const GraphPoint& start_;
    const GraphPoint& end_;
    TrackHeroType type_;
    std::vector<Node> nodes_;
    std::vector<GraphVertex*> open_;
    GraphVertex* last_ = nullptr;
    float shortest_ = 0;
};

} // namespace

std::optional<GraphTrace> Graph::buildTrace(const GraphPoint& start, const GraphPoint& end, int day,
                                            TrackHeroType type) {
    // The day stays set after the search, so later calls of isVertexActive() and getNearestPoint()
    // use it too.
    currentDay_ = day;
    return GraphAStar(*this, start, end, type).buildTrace();
}

} // namespace game
