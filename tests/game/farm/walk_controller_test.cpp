/*
 * Sends a walker over a graph of three vertices and checks where he stands, where he looks and
 * what his callbacks answer. A walk answers true on arrival and false when another takes its place
 * or no track leads there. The answers are gathered in vectors, so their number and order are
 * checked as well as their values. Walks move on while play() lets time pass, yet some answers
 * come within the call that asks for the walk.
 */
#include "game/farm/walking/walk_controller.h"

#include "engine/values/log.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <vector>

using namespace game;
using testing::ElementsAre;

namespace {

// a --- b --- c      four units between neighbours; somebody stands on a
class WalkControllerTest : public EngineTest {
public:
    WalkControllerTest() {
        graph->connectVertex(a, b);
        graph->connectVertex(b, c);
        walker.isoTr = &place;
        walker.graph = graph;
    }

    // The callback keeps a reference, so the vector must live until the walk has answered.
    CallbackSuccess note(std::vector<bool>& answers) {
        return [&answers](bool success) { answers.push_back(success); };
    }
    static bool nearTo(Vec3 point, Vec3 other) { return distance(point, other) < 0.05f; }

    // Members are initialised from top to bottom: the graph must come before its vertices and the
    // object before its components.
    std::shared_ptr<Graph> graph = std::make_shared<Graph>();
    GraphVertex& a = graph->createVertex({0, 0, 0});
    GraphVertex& b = graph->createVertex({4, 0, 0});
    GraphVertex& c = graph->createVertex({4, 0, 4});
    Object& somebody = Object::create("somebody");
    IsoTransform& place = somebody.add<IsoTransform>();
    WalkController& walker = somebody.add<WalkController>();
    std::vector<bool> first, second;
};

TEST_F(WalkControllerTest, WalksAroundTheCornerAtHisPaceAndTurnsAtTheEnd) {
    walker.walkToGraphVertex(c, WalkTargetAction::RotateToCamera, note(first));
    play(4);
    // Past 3 on x and still 0 on z means that he is on the first leg; the whole way is 4 + 4 = 8
    // units, which the next six seconds complete.
    EXPECT_GT(place.Position().x, 3);
    EXPECT_EQ(place.Position().z, 0);
    EXPECT_FLOAT_EQ(place.Rotation(), 90) << "he looks where he goes";
    EXPECT_THAT(first, ElementsAre());
    play(6);
    EXPECT_THAT(first, ElementsAre(true));
    EXPECT_TRUE(nearTo(place.Position(), c.position));
    // The second leg runs along z, which is angle 0, so -135 can only come from the turn at the
    // end.
    EXPECT_FLOAT_EQ(place.Rotation(), -135);
}

TEST_F(WalkControllerTest, WhoIsThereGoesOnWithWhatHeDoes) {
    int starts = 0;
    walker.signalOnWalkStart.AddListener([&] { ++starts; });
    // He already stands on a: the answer comes within the call, without a start signal, but the
    // angle of the action is still taken over.
    walker.walkToGraphVertex(a, WalkTargetAction::Angle180, note(first));
    EXPECT_THAT(first, ElementsAre(true));
    EXPECT_EQ(starts, 0);
    EXPECT_EQ(walker.targetAngle(), 180);
}

// Whoever hears that he was interrupted may send him on at once.
TEST_F(WalkControllerTest, EachWalkIsAnsweredAlsoWhenOneBeginsWithinAnAnswer) {
    std::vector<bool> third;
    walker.walkToGraphVertex(c, WalkTargetAction::Auto, [&](bool success) {
        first.push_back(success);
        walker.walkToGraphVertex(c, WalkTargetAction::Auto, note(third));
    });
    // This interrupts the first walk, whose answer starts the third one inside this very call. The
    // third is the latest wish, so the walk to b is the one that gives way.
    walker.walkToGraphVertex(b, WalkTargetAction::Auto, note(second));
    play(12);
    EXPECT_THAT(first, ElementsAre(false));
    EXPECT_THAT(second, ElementsAre(false));
    EXPECT_THAT(third, ElementsAre(true));
}

TEST_F(WalkControllerTest, ANewWalkEndsTheOldOneAndFreesItsWay) {
    walker.walkToGraphVertex(c, WalkTargetAction::Auto, note(first));
    EXPECT_TRUE(c.isOnActiveWalkingPath);
    play(1);
    walker.walkToGraphVertex(b, WalkTargetAction::Auto, note(second));
    EXPECT_THAT(first, ElementsAre(false));
    // The new way ends at b, so c must be released at once and not when he arrives.
    EXPECT_FALSE(c.isOnActiveWalkingPath);
    // The jump ends a running walk too, and puts him exactly on the vertex, hence the comparison
    // without tolerance.
    walker.walkToGraphVertexImmediate(c, WalkTargetAction::Angle180);
    EXPECT_THAT(second, ElementsAre(false));
    EXPECT_EQ(place.Position(), c.position);

    std::vector<bool> both;
    walker.walkToGraphVertex(a, WalkTargetAction::Auto, note(both));
    // He has not moved from c yet, so this walk succeeds within the call; the shared vector shows
    // that the false came before it.
    walker.walkToGraphVertex(c, WalkTargetAction::Auto, note(both));
    EXPECT_THAT(both, ElementsAre(false, true)) << "the old one hears it first";
}

TEST_F(WalkControllerTest, WhereNoTrackLeadsHeStaysAndSaysSo) {
    LogCapture log;
    walker.walkToGraphVertex(b, WalkTargetAction::Auto, note(second));
    // The point is 36 units from the nearest vertex. A walk that can't begin answers false and
    // must leave the one under way alone.
    walker.walkStrictToPoint({40, 0, 0}, 0, WalkTargetAction::Auto, note(first));
    EXPECT_THAT(first, ElementsAre(false));
    EXPECT_TRUE(walker.isWalking()) << "to where he was sent before";
    // The island has no edges, so it is a vertex without a way to it.
    GraphVertex& island = graph->createVertex({20, 0, 0});
    walker.walkToGraphVertex(island, WalkTargetAction::Auto, note(first));
    EXPECT_THAT(first, ElementsAre(false, false));

    SerObject far(JSONObject(R"({"sa": {}, "pos": {"x": 60}, "size": {}})"));
    walker.rotateToAngleImmediately(30);
    walker.walkToImmediate(far, WalkTargetAction::RotateToCamera);
    EXPECT_TRUE(log.has("There is no track near"));
    EXPECT_EQ(place.Position(), a.position);
    // The direction to his own place has no length and thus no angle; the 30 set above has to
    // stay.
    walker.rotateTo(place.Position());
    play(1);
    EXPECT_EQ(place.Rotation(), 30) << "there is nothing to turn to";
}

TEST_F(WalkControllerTest, HeStopsShortOfWhatStandsBesideTheTrack) {
    // The point lies 3 units from b, and stopping 1 short of it gives z = -2. From there the
    // target is towards negative z, which is angle 180.
    walker.walkStrictToPoint({4, 0, -3}, 1, WalkTargetAction::FaceTarget, note(first));
    play(12);
    EXPECT_THAT(first, ElementsAre(true));
    EXPECT_TRUE(nearTo(place.Position(), {4, 0, -2}));
    EXPECT_NEAR(place.Rotation(), 180, 1);
}

} // namespace
