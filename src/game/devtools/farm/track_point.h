#pragma once

#include "engine/objects/component.h"
#include "game/farm/walking/graph.h"

#include <memory>
#include <string>
#include <vector>

namespace game {

// A place where tracks meet, laid out by hand: its object has an IsoTransform. Two of them are joined
// when each names the other.
class TrackPoint final : public Component {
public:
    static void describe(ComponentClass& c);

    TrackHeroType trackHero = TrackHeroType::MainHero;
    std::vector<Ref<TrackPoint>> neighboors;
    int minDay = 0;
    std::string trackId; // by which tasks find it; may be empty

    static bool isValid(const TrackPoint* a, const TrackPoint* b) { return a && b && a != b; }
    static bool isConnected(const TrackPoint* a, const TrackPoint* b);
    static void connect(TrackPoint* a, TrackPoint* b);
    static void disconnect(TrackPoint* a, TrackPoint* b);
    bool hasNeighboorsConnect() const;
    Vec3 getIsoPosition() const;

private:
    void onStart() override; // nobody sees it from then on
};

struct GraphBuilder {
    // The tracks between all points below an object. Points without neighbours are left out.
    static std::shared_ptr<Graph> readGraph(const Object& parent);
};

} // namespace game
