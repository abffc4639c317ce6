#include "game/devtools/farm/track_point.h"

#include "engine/drawing/renderer.h"
#include "engine/objects/field_kinds.h"
#include "engine/values/log.h"
#include "game/farm/map/iso_transform.h"

#include <fmt/format.h>

#include <algorithm>

namespace game {

void TrackPoint::describe(ComponentClass& c) {
    c.optional("trackHero", &TrackPoint::trackHero);
    c.optional("neighboors", &TrackPoint::neighboors);
    c.optional("minDay", &TrackPoint::minDay);
    c.optional("trackId", &TrackPoint::trackId);
}

bool TrackPoint::isConnected(const TrackPoint* a, const TrackPoint* b) {
    auto names = [](const TrackPoint& from, const TrackPoint* to) {
        return std::ranges::find(from.neighboors, to, &Ref<TrackPoint>::get) !=
               from.neighboors.end();
    };
    return isValid(a, b) && names(*a, b) && names(*b, a);
}

void TrackPoint::connect(TrackPoint* a, TrackPoint* b) {
    if (isValid(a, b) && !isConnected(a, b)) {
        a->neighboors.emplace_back(b);
        b->neighboors.emplace_back(a);
    }
}

void TrackPoint::disconnect(TrackPoint* a, TrackPoint* b) {
    auto forget = [](TrackPoint& from, const TrackPoint* to) {
        auto known = std::ranges::find(from.neighboors, to, &Ref<TrackPoint>::get);
        if (known != from.neighboors.end()) {
            from.neighboors.erase(known);
        }
    };
    if (isValid(a, b)) {
        forget(*a, b);
        forget(*b, a);
    }
}

bool TrackPoint::hasNeighboorsConnect() const {
    return std::ranges::any_of(
        neighboors, [this](const auto& other) { return isConnected(this, other.get()); });
}

Vec3 TrackPoint::getIsoPosition() const { return object().find<IsoTransform>()->Position(); }

void TrackPoint::onStart() {
    if (auto* picture = object().find<Renderer>()) {
        picture->setEnabled(false);
    }
}

std::shared_ptr<Graph> GraphBuilder::readGraph(const Object& parent) {
    auto graph = std::make_shared<Graph>();
    std::vector<std::pair<const TrackPoint*, GraphVertex*>> made;
    for (const TrackPoint* point : parent.findAllInChildren<TrackPoint>()) {
        if (point->neighboors.empty()) {
            continue;
        }
        GraphVertex& vertex = graph->createVertex(point->getIsoPosition());
        vertex.minDay = point->minDay;
        vertex.heroId = point->trackHero;
        if (!point->trackId.empty()) {
            if (graph->getVertexByTrackId(point->trackId)) {
                logError(fmt::format("Track ID duplicated: {}", point->trackId));
            }
            graph->setTrackId(point->trackId, vertex);
        }
        made.emplace_back(point, &vertex);
    }
    for (std::size_t i = 0; i < made.size(); ++i) {
        for (std::size_t j = 0; j < i; ++j) {
            if (TrackPoint::isConnected(made[i].first, made[j].first)) {
                graph->connectVertex(*made[j].second, *made[i].second);
            }
        }
    }
    return graph;
}

} // namespace game
