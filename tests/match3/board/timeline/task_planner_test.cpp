/*
 * Checks how the planner turns groups of records into start times. A group is asked for its
 * smallest delay and then placed with it, blocking records keep their cells busy, and
 * startAnimation adds the end marker and lets the next action begin at zero. The view receives the
 * records, and starts() reads their times in planning order.
 */
#include "../support/recording_view.h"
#include "match3/board/host/algorithm.h"
#include "match3/board/pieces/detonate_info.h"
#include "match3/board/timeline/state_id.h"

#include <gmock/gmock.h>

namespace match3 {
namespace {

using testing::ElementsAre;

// A game without features, so that only the planner speaks.
class TaskPlannerTest : public testing::Test {
protected:
    TaskPlannerTest() { game.setAnimation(&view); }

    // Takes the start before the duration, while create wants the duration first.
    static Shared<StateChange> record(Point p, int start, int duration, bool blocking = true) {
        return StateChange::create(10101, p, duration, start, 0, nullptr, blocking);
    }
    // Places the records as one group, as early as it can be.
    void place(StateChanges records, int pause = 0) {
        planner.addTasksWithDelayAsLastTimeframe(planner.getMinStartDelay(records, pause), records);
    }
    std::vector<int> starts() const {
        std::vector<int> found;
        for (const auto& planned : view.records) {
            found.push_back(planned->startTime);
        }
        return found;
    }

    Table table{3, 3};
    RecordingView view;
    Algorithm game{
        &table, {std::make_shared<LevelInfo>(1, JSONObject(), 1)}, AlgorithmExtensions()};
    TaskPlanner& planner = game.taskPlanner;
};

TEST_F(TaskPlannerTest, AGroupStartsTogetherWhenItsBusiestCellIsFree) {
    place({record({0, 0}, 0, 500)});
    // Cell (0, 0) is free at 500, and the pause of 100 makes the delay 600. The second record
    // keeps its distance of 50 and starts at 650, though nothing holds its own cell.
    place({record({0, 0}, 0, 200), record({1, 0}, 50, 200)}, 100);
    EXPECT_THAT(starts(), ElementsAre(0, 600, 650));
}

TEST_F(TaskPlannerTest, ACellIsBusyUntilTheBlockingRecordThatCameLast) {
    // The second blocking record sets the cell's time from 900 back to 300. The third doesn't
    // block, so its 2000 counts only for the end of all tasks.
    place({record({0, 0}, 0, 900), record({0, 0}, 0, 300), record({0, 0}, 0, 2000, false)});
    EXPECT_EQ(planner.getTime({0, 0}), 300);
    EXPECT_EQ(planner.getLastTaskEndTime(), 2000);
}

TEST_F(TaskPlannerTest, APieceMayComeLaterThanItsCellIsFree) {
    auto change = make<Default_DetonateInfo>();
    change->replacementFruit =
        make<Fruit>(7, FruitColor::Special, FruitType::Normal, FruitLineDirection::None);
    Shared<StateChange> coming = record({0, 0}, 0, 900);
    coming->argument = change;
    place({coming, record({0, 0}, 0, 300)});
    EXPECT_EQ(planner.getTime({0, 0}), 300);
    EXPECT_EQ(planner.getArrival(*change->replacementFruit), 900);
    game.startAnimation();
    EXPECT_EQ(planner.getArrival(*change->replacementFruit), 0);
}

TEST_F(TaskPlannerTest, AFallingPieceClaimsEachCellForItsOwnTime) {
    PointMap<Timeframe> claims;
    claims.set({0, 2}, {0, 100});
    claims.set({0, 1}, {100, 250});
    place({record({0, 1}, 0, 300)});
    // Cell (0, 1) is busy until 300 and claimed from 100 on, so the fall waits 300 - 100 = 200.
    // The claims then end at 200 + 100 = 300 and 200 + 250 = 450.
    int delay = planner.getMinStartDelayDictionary(claims);
    EXPECT_EQ(delay, 200);
    planner.addTaskWidthDelayAndCustomTimeframes(delay, record({0, 2}, 0, 250), claims);
    EXPECT_EQ(planner.getTime({0, 2}), 300);
    EXPECT_EQ(planner.getTime({0, 1}), 450);
}

TEST_F(TaskPlannerTest, TheEndMarkerWaitsForCellsOnlyAndTheNextActionStartsAtZero) {
    place(
        {record({2, 2}, 0, 1250), StateChange::createNoPoint(10508, 1700, 300, 0, nullptr, true)});
    // Cell (2, 2) is busy until 1250, and the marker follows at 1300. The record without a point
    // lasts until 300 + 1700 = 2000 and doesn't hold it back.
    game.startAnimation();
    EXPECT_THAT(starts(), ElementsAre(0, 300, 1300));
    EXPECT_EQ(view.records.back()->newState, SystemStates::AnimationEnd);

    place({record({2, 2}, 0, 100)});
    EXPECT_THAT(starts(), ElementsAre(0));
}

TEST_F(TaskPlannerTest, ASimulatedMoveRecordsNothing) {
    planner.noAnimationMode = true;
    place({record({0, 0}, 0, 500)});
    EXPECT_EQ(planner.getMinStartDelay(StateChanges{record({0, 0}, 0, 1)}, 50), 0);
    EXPECT_TRUE(view.records.empty());
}

TEST(StateIdTest, NumbersTheStatesOfAZoneThroughAllItsTags) {
    StateId ids(3);
    int first = ids.createTag();
    int second = ids.createTag();
    EXPECT_EQ(ids.createState(first), 30101);
    EXPECT_EQ(ids.createState(second), 30202);
    // With the two calls above, these 97 make 99 states. The next number would be 30100 + 100 =
    // 30200, which falls into the second tag's range.
    for (int i = 3; i < 100; ++i) {
        ids.createState(first);
    }
    EXPECT_THROW(ids.createState(first),
                 std::logic_error); // it would look like one of the next tag
}

} // namespace
} // namespace match3
