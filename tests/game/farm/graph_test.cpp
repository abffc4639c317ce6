/*
 * Checks how ways are found on a net of five vertices, which of them are closed to whom, and what
 * lies nearest to a place beside the tracks. The fixture builds the net anew for each test. The
 * tests then change vertices directly through references into the graph and ask it again.
 */
#include "game/farm/walking/graph.h"

#include "support/engine_test.h"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

// a --- b --- c      one unit between neighbours
//       |     |
//       d --- e
class GraphTest : public EngineTest {
public:
    GraphTest() {
        graph.connectVertex(a, b);
        graph.connectVertex(b, c);
        graph.connectVertex(b, d);
        graph.connectVertex(c, e);
        graph.connectVertex(d, e);
    }

    // The list runs from the goal back to the start, so back() is the vertex reached first. A
    // single nullptr means no way at all, unlike the empty list of a way that passes no vertex.
    std::vector<GraphVertex*> way(const GraphPoint& from, const GraphPoint& to, int day = 1) {
        auto trace = graph.buildTrace(from, to, day, TrackHeroType::Other);
        return trace ? trace->track : std::vector<GraphVertex*>{nullptr};
    }

    // Members are initialised in this order, so the graph must stand above the references into it.
    Graph graph;
    GraphVertex& a = graph.createVertex({0, 0, 0});
    GraphVertex& b = graph.createVertex({1, 0, 0});
    GraphVertex& c = graph.createVertex({2, 0, 0});
    GraphVertex& d = graph.createVertex({1, 0, 1});
    GraphVertex& e = graph.createVertex({2, 0, 1});
};

TEST_F(GraphTest, FindsTheShortestWayBackwards) {
    GraphPoint nearA{&a, &b, {0.2f, 0, 0}};
    // It is equally far over c and over d, 0.8 + 1 + 1, so only the vertex that both ways share is
    // compared.
    EXPECT_THAT(way(nearA, GraphPoint::on(e)).back(), &b);
    EXPECT_THAT(way(nearA, {&d, &e, {1.1f, 0, 1}}), ElementsAre(&d, &b));
    EXPECT_THAT(way(nearA, {&a, &b, {0.7f, 0, 0}}), ElementsAre()) << "on the same track";
}

TEST_F(GraphTest, KeepsToWhatIsOpen) {
    GraphPoint start = GraphPoint::on(a);
    GraphPoint end{&c, &e, {2, 0, 0.5f}};
    ASSERT_THAT(way(start, end), ElementsAre(&c, &b, &a));

    c.isOnActiveWalkingPath = true;
    EXPECT_THAT(way(start, end), ElementsAre(&e, &d, &b, &a)) << "somebody is on the way to c";
    d.minDay = 5;
    EXPECT_THAT(way(start, end), ElementsAre(nullptr)) << "d opens on day 5";
    EXPECT_THAT(way(start, end, 5), ElementsAre(&e, &d, &b, &a));
    b.heroId = TrackHeroType::Grandpa;
    EXPECT_THAT(way(start, end, 5), ElementsAre(nullptr)) << "b is only for another one";
}

TEST_F(GraphTest, FindsTheNearestPointOfATrack) {
    auto near = graph.getNearestPoint({0.4f, 0, -2}, TrackHeroType::Other, 5);
    ASSERT_TRUE(near);
    EXPECT_FLOAT_EQ(near->point.x, 0.4f);
    // This place is exactly 5 from a, so the limit itself is already outside.
    EXPECT_FALSE(graph.getNearestPoint({0, 0, -5}, TrackHeroType::Other, 5)) << "just too far";
}

TEST_F(GraphTest, APathThatIsNotThereYetLeadsNobodyAstray) {
    a.minDay = 5;
    EXPECT_EQ(graph.getNearestPoint({0.4f, 0, -2}, TrackHeroType::Other, 5)->point, b.position);
    graph.setDay(5);
    EXPECT_FLOAT_EQ(graph.getNearestPoint({0.4f, 0, -2}, TrackHeroType::Other, 5)->point.x, 0.4f);
}

TEST_F(GraphTest, WhatIsConnectedTwiceHasOneTrackOfTheNewLength) {
    a.position.x = -2;
    // a now lies 3 from b. Connecting them again, in the other order, must renew the length on
    // both sides.
    graph.connectVertex(b, a);
    ASSERT_EQ(a.connections.size(), 1U);
    EXPECT_EQ(a.connections.front().length, 3);
    EXPECT_EQ(b.connections.front().length, 3);
}

TEST_F(GraphTest, LeavesOutWhatAFileHasWrong) {
    Graph read;
    read.fromJSON(JSONObject(R"({"a": [{"i": 7, "p": {"x": 1}, "c": [[8, 2.5], [99, 1]]},
                                       {"i": 8, "p": {"x": 3}}],
                                 "ti": [["gate", 8], ["nowhere", 99]]})"));
    ASSERT_EQ(read.getVertex(7)->connections.size(), 1U);
    EXPECT_EQ(read.getVertexByTrackId("gate"), read.getVertex(8));
    EXPECT_EQ(read.getVertexByTrackId("nowhere"), nullptr);
    // The next ID follows the highest vertex read, 8, and not the 99 that is merely mentioned.
    EXPECT_EQ(read.createVertex({}).ID, 9);
}

} // namespace
