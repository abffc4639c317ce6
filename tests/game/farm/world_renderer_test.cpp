#include "game/farm/map/world_renderer.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/screen.h"
#include "engine/input/input.h"
#include "engine/input/picking.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "framework/services/loading/loading_task_list.h"
#include "game/components.h"
#include "game/devtools/farm/farm_on_day.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/isometric.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/world/world_holder.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

using namespace game;

namespace {

// The farm that is shipped.
class WorldRendererTest : public EngineTest {
public:
    WorldRendererTest() {
        registerAllComponents();
        platform().resources = std::make_shared<Resources>();
        run(WorldHolder::Instance().getLoadingTask());
    }

    void run(const LoadingTaskPtr& steps) {
        bool isDone = false;
        LoadingTaskExecutor::execute(steps, [&] { isDone = true; });
        for (int i = 0; i < 1000 && !isDone; ++i) {
            settle();
        }
        ASSERT_TRUE(isDone);
    }

    WorldRenderer& draw(int day) {
        Player& player = Api::Instance().currentPlayer();
        player.completedTasks = tasksDoneAfterDay(day);
        TaskManager::Instance().onPlayerUpdated(player);
        auto& map = Template::named("FarmMap").create<WorldRenderer>();
        run(map.getDrawAllWorldLoadingTask(std::make_unique<PlayersWorldStateInfo>()));
        return map;
    }

    static std::string pictureOf(const SerObject& object) {
        auto& sprite = object.objectTransform->object().find<SpriteRenderer>()->sprite;
        return sprite ? sprite->name() : "";
    }
};

TEST_F(WorldRendererTest, WhatCanBeTappedIsFoundWhereItStands) {
    for (int day = 0; day <= 10; ++day) {
        WorldRenderer& map = draw(day);
        const Camera& camera = *map.input->object().find<Camera>();
        std::vector<std::string> unreachable;
        int found = 0;
        for (SerObject* object : map.world()->root->clickActionObjects) {
            if (!object->objectTransform || !object->objectTransform->object().isActiveInTree()) {
                continue;
            }
            Vec2 pixel = camera.worldToScreen(object->screenPosition());
            Object* hit = pickObject(camera, pixel);
            Object& own = object->objectTransform->object();
            found += hit == &own;
            if (!hit || hit->worldPosition().z > own.worldPosition().z) {
                unreachable.push_back(own.name());
            }
        }
        EXPECT_THAT(unreachable, testing::IsEmpty()) << "day " << day;
        EXPECT_GT(found, 30) << "day " << day;
        map.object().destroy();
        step();
    }
}

TEST_F(WorldRendererTest, AGroupThatWentAndCameBackIsWhole) {
    WorldRenderer& map = draw(0);
    SerGroup* leaves = map.getStateGroup("yard-leaves");
    ASSERT_TRUE(leaves);
    SerObject& leaf = *leaves->childObjects.front();
    leaves->hideGroup(true);
    play(0.2f);
    EXPECT_TRUE(leaf.isHiding);
    play(1);
    EXPECT_FALSE(leaves->groupTransform->isActive());

    map.getStateGroup("yard-leaves");
    EXPECT_TRUE(leaves->groupTransform->isActive());
    EXPECT_FALSE(leaf.isHiding);
    EXPECT_EQ(leaf.objectTransform->object().localScale().y, 1);

    leaves->hideGroup(true);
    play(0.2f);
    leaves->ensureVisible(false, true, AnimationType::Simplified);
    play(1);
    EXPECT_TRUE(leaves->groupTransform->isActive()) << "shown before it had gone";
}

TEST_F(WorldRendererTest, ANewStateChangesPicturesInThisDrawingOnly) {
    WorldRenderer& map = draw(0);
    SerGroup* roof = map.getStateGroup("house-roof");
    const SerTask* task = nullptr;
    for (const auto& day : WorldHolder::Instance().tasks().days) {
        for (const auto& known : day->tasks) {
            task = known->groupId == "house-roof" ? known.get() : task;
        }
    }
    ASSERT_TRUE(roof && task);
    std::string before = pictureOf(*roof->childObjects.front());
    roof->transitToState(*task->getStateByServerId(TaskManager::ServerID_Done), true,
                         AnimationType::Simplified, false);
    play(1);
    EXPECT_NE(pictureOf(*roof->childObjects.front()), before);
    EXPECT_EQ(WorldHolder::Instance().world().stateGroups.at("house-roof")->currentState,
              SerGroup::DefaultState);
}

} // namespace
