// Where the farm is tried out before it is the game's.
#include "engine/drawing/camera.h"
#include "engine/input/input.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "game/devtools/farm/camera_border_debug.h"
#include "game/devtools/farm/tasks_editor_scene.h"
#include "game/devtools/farm/tasks_one_task.h"
#include "game/devtools/farm/track_point.h"
#include "game/farm/farm_hub.h"
#include "game/farm/map/building_base.h"
#include "game/farm/story/task_book.h"
#include "game/farm/world/isometric.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <algorithm>

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class WorkshopTest : public FarmHub {
public:
    WorldRenderer& openWorkshop(int day) {
        Player& player = Api::Instance().playerBypassingActions();
        player.completedTasks = tasksDoneAfterDay(day);
        TaskManager::Instance().onPlayerUpdated(player);
        change<TasksEditorScene>("TasksEditorScene");
        return *Object::findAnywhere<WorldRenderer>();
    }
    static bool isAnybodyWalking(const WorldRenderer& farm) {
        return std::ranges::any_of(farm.object().findAllInChildren<WalkController>(),
                                   [](const WalkController* walk) { return walk->isWalking(); });
    }
    void clickOnGround(const WorldRenderer& farm, Vec3 place) {
        Vec2 pixel =
            farm.input->object().find<Camera>()->worldToScreen(Isometric::IsoToScreen(place));
        input().pressMouse(true, pixel);
        step();
        input().pressMouse(false, pixel);
        step();
    }
};

TEST_F(WorkshopTest, TheHeroineWalksToWhereOneClicksAndStaysThere) {
    WorldRenderer& farm = openWorkshop(0);
    IsoTransform& heroine = *farm.heroesController().getHero("Hero")->walkContorller().isoTr;
    for (Vec3 place : {Vec3{3, 0, -1}, Vec3{-2, 0, 1}}) {
        clickOnGround(farm, place);
        play(15);
        EXPECT_LT(distance(heroine.Position(), place), 0.1f);
    }
}

// By the ways of the real walkers; check-farm tells where each track leads.
TEST_F(WorkshopTest, TheHeroineComesToEveryBuilding) {
    for (int day : {0, 9, 30}) {
        WorldRenderer& farm = openWorkshop(day);
        WalkController& heroine = farm.heroesController().getHero("Hero")->walkContorller();
        std::vector<std::string> missed;
        for (const auto& building : farm.renderedBuildings()) {
            const SerObject& thing = *building->parent;
            bool hasCome = false;
            heroine.walkTo(thing, WalkTargetAction::FaceTarget,
                           [&](bool success) { hasCome = success; });
            heroine.temporaryWalkingSpeed = 200;
            bool isThere = waitFor(20, [&] { return hasCome; });
            Vec3 way = heroine.isoTr->Position() - thing.foot();
            if (!isThere || std::abs(way.x) > thing.size.x / 2 + 2 ||
                std::abs(way.z) > thing.size.z / 2 + 2) {
                missed.push_back(thing.spriteName);
            }
        }
        EXPECT_THAT(missed, IsEmpty()) << "day " << day + 1;
    }
}

TEST_F(WorkshopTest, WhoeverTheStorySendsSomewhereComes) {
    std::vector<std::string> stayed;
    for (const auto& day : WorldHolder::Instance().tasks().days) {
        WorldRenderer& farm = openWorkshop(day->dayId - 1);
        WorldHerosController& people = farm.heroesController();
        for (const auto& task : day->tasks) {
            for (const SerTaskAction& step : task->actions) {
                if (step.type == TaskActionType::HideHero) {
                    people.hideHero(step.heroId());
                }
                if (step.type != TaskActionType::MoveTo) {
                    waitFor(5, [&] { return !isAnybodyWalking(farm); });
                    continue;
                }
                WalkController& walk = people.getHero(step.heroId())->walkContorller();
                Graph& graph = *farm.world()->graph;
                GraphVertex& place = *graph.getVertexByTrackId(step.trackId());
                if (!step.animated()) {
                    walk.walkToGraphVertexImmediate(place, WalkTargetAction::Auto);
                    continue;
                }
                if (GraphVertex* origin = graph.getVertexByTrackId(step.originId())) {
                    walk.walkToGraphVertexImmediate(*origin, WalkTargetAction::Auto);
                }
                graph.releaseTrack(); // as in a scene
                walk.walkToGraphVertex(place, WalkTargetAction::Auto, [&](bool hasCome) {
                    if (!hasCome) {
                        stayed.push_back(fmt::format("{} on the way to {} in task {}",
                                                     step.heroId(), step.trackId(), task->taskId));
                    }
                });
                walk.temporaryWalkingSpeed = 200;
            }
        }
    }
    EXPECT_THAT(stayed, IsEmpty());
}

TEST_F(WorkshopTest, AHalfFinishedMapIsShownInsteadOfTheGames) {
    platform().resources->replace("world_test.json", R"({"root": {"o": [
        {"i": "shed", "sn": "barn", "sa": {}, "pos": {"x": 1}, "size": {"x": 1, "y": 1, "z": 1}}]},
        "graph": {"a": []}})");
    WorldHolder& holder = WorldHolder::Instance();
    const SerAllDialogs* dialogs = &holder.dialogs();
    holder.loadWorld({}, true);
    EXPECT_EQ(&holder.dialogs(), dialogs);
    EXPECT_FALSE(holder.tasks().days.empty()) << "there is no other book, so the game's own serves";
    EXPECT_EQ(TaskManager::Instance().getCurrentDay(), holder.tasks().days.front().get());
    EXPECT_TRUE(openWorkshop(0).getIsoById("shed"));

    holder.loadWorld({}, false);
    EXPECT_TRUE(holder.world().idObjects.contains("house"));
}

// Two corners, and a third one that only one of them knows of.
TEST_F(WorkshopTest, TracksAndBordersAreReadFromALayout) {
    write("Tracks", R"({ "children": [
        { "name": "a", "IsoTransform": { "position": [1, 0, 0] },
          "TrackPoint": { "neighboors": ["b", "c"], "trackId": "gate", "minDay": 3 } },
        { "name": "b", "IsoTransform": { "position": [1, 0, 4] },
          "TrackPoint": { "neighboors": ["a"], "trackId": "gate" } },
        { "name": "c", "IsoTransform": {}, "TrackPoint": {} },
        { "name": "border", "IsoTransform": { "position": [7, 0, 0] },
          "CameraBorder": { "BorderType": "Right", "minDay": 2 } },
        { "name": "nowhere", "CameraBorder": {} }] })");
    Object& layout = Template::named("Tracks").create();
    LogCapture log;
    std::shared_ptr<Graph> graph = GraphBuilder::readGraph(layout);
    ASSERT_EQ(graph->getAllVertex().size(), 2U);
    const GraphVertex& a = *graph->getAllVertex().front();
    EXPECT_EQ(a.minDay, 3);
    ASSERT_EQ(a.connections.size(), 1U);
    EXPECT_EQ(a.connections.front().length, 4);
    EXPECT_EQ(graph->getVertexByTrackId("gate"), a.connections.front().vertex);
    EXPECT_TRUE(log.has("Track ID duplicated: gate"));

    auto points = layout.findAllInChildren<TrackPoint>();
    TrackPoint::connect(points[0], points[2]);
    EXPECT_TRUE(points[2]->hasNeighboorsConnect());
    TrackPoint::disconnect(points[0], points[2]);
    TrackPoint::disconnect(points[0], points[0]);
    EXPECT_FALSE(points[2]->hasNeighboorsConnect());

    auto borders = CameraBorderDebug::readCameraBorder(layout);
    ASSERT_EQ(borders.size(), 1U);
    EXPECT_EQ(borders.front().type, IsoInput::CameraBorder::Right);
    EXPECT_EQ(borders.front().position.x, 7);
}

TEST_F(WorkshopTest, ATaskKnowsItsDecor) {
    write("Task", R"({ "TasksOneTask": {
        "serverIds": { "var1": 11, "var2": 12, "old": 14 },
        "paidDecorItems": [{ "serverId": 15, "mapState": "var2", "price": 300 }],
        "actions": [{ "t": 9, "i1": 11, "i2": 12, "i3": 12, "i4": 14, "i5": 90 }] } })");
    const auto& task = Template::named("Task").create<TasksOneTask>();
    EXPECT_EQ(*task.getStateByServerId(12), "var2");
    EXPECT_THAT(task.getServerIdsByState("var2"), ElementsAre(12, 12, 15));
    EXPECT_THAT(task.getServerIdsByState(""), IsEmpty());
    EXPECT_FALSE(task.getPaidDecorItem(0));
    EXPECT_EQ(task.getPaidDecorItem(15)->price, 300);
    EXPECT_EQ(task.getPaidDecorItem(14)->price, 90);
    EXPECT_EQ(task.getPaidDecorItem(14)->mapState, "old");
    EXPECT_EQ(task.getPaidDecorItem(77)->serverId, 77);
}

} // namespace
} // namespace game
