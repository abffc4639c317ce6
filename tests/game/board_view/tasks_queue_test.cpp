/*
 * Feeds a `TasksQueue` with records and lets frames pass, while both of its callbacks write into
 * `played`. The order of that list is what the tests compare.
 */
#include "game/board_view/tasks_queue.h"

#include "engine/values/log.h"
#include "match3/board/timeline/state_id.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace game {
namespace {

// Records are played in the order of their times, each once, whatever becomes of the others.
class TasksQueueTest : public EngineTest {
public:
    static constexpr int broken = 13;

    TasksQueueTest() {
        queue->onStateChangeStart = [this](const StateChange& change) {
            // Written down before the throw, so the broken record shows up in the list too.
            played.push_back(change.newState);
            if (change.newState == broken) {
                throw std::runtime_error("this effect is broken");
            }
        };
        // The end of a move has a callback of its own, and the lists expect it once.
        queue->animation_end_callback = [this] { played.push_back(SystemStates::AnimationEnd); };
    }
    void add(int state, int startTime) {
        queue->addStateChange(StateChange::createNoPoint(state, 0, startTime, 0, {}, true));
    }

    Object& object = Object::create("view");
    std::shared_ptr<TasksQueue> queue = std::make_shared<TasksQueue>(&object.add<UTweenManager>());
    std::vector<int> played;
};

TEST_F(TasksQueueTest, PlaysEachRecordAtItsTime) {
    add(10, 300);
    add(11, 0);
    add(12, 300);
    queue->startTasks();
    EXPECT_THAT(played, testing::IsEmpty()) << "nothing comes inside the call that starts it";
    step(0.1f);
    EXPECT_THAT(played, testing::ElementsAre(11));
    // Start times are in milliseconds and 310 have now passed. Records 10 and 12 share the time
    // 300 and keep the order in which they were added.
    step(0.21f);
    EXPECT_THAT(played, testing::ElementsAre(11, 10, 12));
}

TEST_F(TasksQueueTest, EndsAMoveAlsoWhenAnEffectFails) {
    LogCapture log;
    // The failing record comes first among three at the same time, so the others have to survive
    // it within one frame.
    add(broken, 50);
    add(SystemStates::AnimationEnd, 50);
    add(14, 50);
    add(15, 80);
    queue->startTasks();
    play(0.1f);
    EXPECT_THAT(played, testing::ElementsAre(broken, SystemStates::AnimationEnd, 14, 15));
    EXPECT_TRUE(log.has("this effect is broken"));
}

TEST_F(TasksQueueTest, StopsWhenItsLevelHasGone) {
    add(10, 50);
    queue->startTasks();
    // This was the only owner. The tween manager lives on with `object` and keeps getting frames,
    // but record 10 may no longer be played.
    queue = nullptr;
    play(0.1f);
    EXPECT_THAT(played, testing::IsEmpty());
}

} // namespace
} // namespace game
