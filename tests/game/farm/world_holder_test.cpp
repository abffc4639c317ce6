/*
 * Loads the farm through WorldHolder and checks what it makes of damaged data and of completed
 * tasks. A damaged world leaves an empty root while the task book stays usable. World states are
 * derived from the list of completed tasks passed in, so the same holder answers for different
 * farms.
 */
#include "game/farm/world/world_holder.h"

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "framework/loading/loading_task_list.h"
#include "game/farm/story/dialog_file.h"
#include "game/farm/story/task_book.h"
#include "game/farm/world/ser_world.h"
#include "support/engine_test.h"

using namespace game;

namespace {

class WorldHolderTest : public EngineTest {
public:
    void load() {
        LoadingTaskExecutor::execute(WorldHolder::Instance().getLoadingTask());
        settle();
    }
};

TEST_F(WorldHolderTest, ADamagedFileIsToldOnceAndTheRestIsThere) {
    std::string nested = R"({"g": []})";
    for (int i = 0; i < 60; ++i) {
        nested = R"({"g": [)" + nested + "]}";
    }
    // The three damages are a text that breaks off, groups nested 61 deep (one, wrapped 60 times),
    // and an object with nothing but "sn".
    for (const std::string& damaged : {std::string("{\"root\": {"), "{\"root\": " + nested + "}",
                                       std::string(R"({"root": {"o": [{"sn": "barn"}]}})")}) {
        // A fresh start for each damage, so that nothing loaded in the round before can satisfy
        // the checks.
        resetProcess();
        LogCapture log;
        platform().resources->replace("world.json", damaged);
        load();
        // The second load must stay silent, as the count below is exactly one.
        load();
        EXPECT_EQ(log.count("The farm goes on without its \"world\""), 1);
        EXPECT_TRUE(WorldHolder::Instance().world().root->childObjects.empty());
        EXPECT_TRUE(WorldHolder::Instance().world().root->childGroups.empty());
        EXPECT_FALSE(WorldHolder::Instance().tasks().days.empty());
    }
}

// On the first day everybody stands where the story begins; whoever has restored all of it finds them
// where the last day left them.
TEST_F(WorldHolderTest, TheStateOfAFarmFollowsFromItsTasks) {
    load();
    const WorldHolder& holder = WorldHolder::Instance();
    const SerTask& task = *holder.tasks().days.front()->tasks.front();
    EXPECT_TRUE(holder.getWorldState({}).empty());
    // The task 9999 is not expected in the result: an unknown id adds no state and does not
    // disturb the known one.
    EXPECT_EQ(holder.getWorldState(
                  {{.taskId = task.taskId, .serverId = 10}, {.taskId = 9999, .serverId = 10}}),
              (WorldHolder::States{{task.groupId, *task.getStateByServerId(10)}}));
    EXPECT_TRUE(holder.getHeroSpawningPoints({}).contains("Hero"));
}

} // namespace
