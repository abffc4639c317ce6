/*
 * Draws whole farms from the shipped data and checks what a player sees and can tap. The fixture
 * loads the world, and draw() then sets the completed tasks of the player, tells TaskManager and
 * builds a map from them, in that order. Tests go on from that map: they pick at pixels, change
 * groups and states, show timers or empty it. Player, TaskManager and WorldHolder are shared, so a
 * map drawn later in a test starts from what was last set there.
 */
#include "game/farm/map/world_renderer.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/screen.h"
#include "engine/input/input.h"
#include "engine/input/picking.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/time/time_utils.h"
#include "game/devtools/farm/farm_on_day.h"
#include "game/farm/map/building_timer.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/map_config.h"
#include "game/farm/map/map_sprite_animation.h"
#include "game/farm/people/world_heros_controller.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/walking/graph.h"
#include "game/farm/world/isometric.h"
#include "game/farm/world/world_holder.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/messages/change_player_name_pop_up.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/state_layout.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <optional>
#include <set>

using namespace game;

namespace {

// The farm that is shipped.
class WorldRendererTest : public SceneTest {
public:
    WorldRendererTest() { run(WorldHolder::Instance().getLoadingTask()); }

    // Settles until the steps report their end; the limit of 1000 rounds turns a load that hangs
    // into a failure. ASSERT_TRUE needs a function that returns void, and it leaves this function
    // but not the test that called it.
    void run(const LoadingTaskPtr& steps) {
        bool isDone = false;
        LoadingTaskExecutor::execute(steps, [&] { isDone = true; });
        for (int i = 0; i < 1000 && !isDone; ++i) {
            settle();
        }
        ASSERT_TRUE(isDone);
    }

    // Makes a further map with each call and leaves the earlier ones standing; a test that wants
    // one farm at a time destroys the old map first.
    WorldRenderer& draw(int day) {
        Player& player = Api::Instance().playerBypassingActions();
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

// In units of the map, from the middle of the picture; nothing for an empty one.
std::optional<Vec2> middleOfWhatIsSeen(const std::string& name) {
    auto sprite = MapConfig::mapSprite(name);
    if (!sprite) {
        return std::nullopt;
    }
    Image image = sprite->image();
    // The bounds start inside out, so the first solid pixel sets all four; right stays -1 if there
    // is none.
    int left = image.width, right = -1, top = image.height, bottom = -1;
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            if (image.at(x, y)[3] >= 128) { // no shadow
                left = std::min(left, x);
                right = std::max(right, x);
                top = std::min(top, y);
                bottom = std::max(bottom, y);
            }
        }
    }
    if (right < 0) {
        return std::nullopt;
    }
    // Twice the distance from the middle of the picture, halved below. With width 100 and solid
    // columns 10 to 49 it is 10 + 49 + 1 - 100 = -40, thus 20 pixels to the left. Rows count
    // downwards and the map upwards, so y has the opposite sign.
    auto x = static_cast<float>(left + right + 1 - image.width);
    auto y = static_cast<float>(image.height - top - bottom - 1);
    return Vec2{x, y} * (0.5f / sprite->pixelsPerUnit());
}

TEST_F(WorldRendererTest, WhatCanBeTappedIsFoundWhereItStands) {
    for (int day = 0; day <= 10; ++day) {
        WorldRenderer& map = draw(day);
        const Camera& camera = *map.input->object().find<Camera>();
        std::vector<std::string> unreachable;
        int found = 0;
        for (SerObject* object : map.world()->root->clickActionObjects) {
            // What is not on display on this day can't be tapped.
            if (!object->objectTransform || !object->objectTransform->object().isActiveInTree()) {
                continue;
            }
            Vec2 pixel = camera.worldToScreen(object->screenPosition());
            Object* hit = pickObject(camera, pixel);
            Object& own = object->objectTransform->object();
            found += hit == &own;
            // Another thing may cover this one, as long as its z is not greater. Hitting nothing,
            // or something with a greater z, means that the tap went past it.
            if (!hit || hit->worldPosition().z > own.worldPosition().z) {
                unreachable.push_back(own.name());
            }
        }
        EXPECT_THAT(unreachable, testing::IsEmpty()) << "day " << day;
        // Without this a map with nothing to tap would pass.
        EXPECT_GT(found, 30) << "day " << day;
        // The old farm has to be gone before the next is drawn, or picking would meet the
        // colliders of both.
        map.object().destroy();
        step();
    }
}

// Each look of each thing: whoever presses the middle of what he sees must hit the thing.
TEST_F(WorldRendererTest, WhatCanBeTappedIsDrawnWhereItStands) {
    std::set<std::string> looks;
    std::set<std::string> beside;
    for (int day = 0; day <= 10; ++day) {
        WorldRenderer& map = draw(day);
        for (SerObject* object : map.world()->root->clickActionObjects) {
            if (!object->objectTransform) {
                continue;
            }
            std::vector<SerSpriteState> states =
                object->states.value_or(std::vector<SerSpriteState>());
            // The plain picture counts as one more look beside those of the states, which may be
            // absent.
            states.push_back({.stateTexture = object->spriteName});
            const Object& place = object->objectTransform->object();
            for (const SerSpriteState& state : states) {
                // A look already checked on an earlier day is skipped, which spares going through
                // its pixels again.
                if (!looks.insert(object->id + ": " + state.stateTexture).second) {
                    continue;
                }
                std::optional<Vec2> seen = middleOfWhatIsSeen(state.stateTexture);
                // The offset is measured from the middle, so mirroring the picture only changes
                // the sign of x.
                if (seen && object->flipX) {
                    seen->x = -seen->x;
                }
                // The offset is local to the object; its place and scale come in with pointToWorld
                // before the collider is asked.
                if (seen && !place.find<PolygonCollider>()->contains(
                                place.pointToWorld({seen->x, seen->y, 0}).xy())) {
                    beside.insert(object->id + ": " + state.stateTexture);
                }
            }
        }
        map.object().destroy();
        step();
    }
    // Makes sure that the empty list below comes from many looks and not from none.
    EXPECT_GT(looks.size(), 100u);
    EXPECT_THAT(beside, testing::IsEmpty());
}

TEST_F(WorldRendererTest, ThingsThatTheHeroineUsesStandBesideHerTracks) {
    const SerWorld& world = *draw(10).world();
    for (const char* id : {"bench", "swing", "initials"}) {
        Vec3 place = world.idObjects.at(id)->foot();
        auto near = world.graph->getNearestPoint(place, TrackHeroType::MainHero, 5);
        // Stops here if no track was found, as the next line reads the point.
        ASSERT_TRUE(near) << id;
        EXPECT_LT(distance(near->point, place), 1) << id;
    }
}

TEST_F(WorldRendererTest, AMapCanBeEmptiedAndShowAnotherFarm) {
    WorldRenderer& map = draw(10);
    // A chosen building and people on the move make the map be emptied in the midst of things.
    map.setActiveBuilding(map.renderedBuildings().front().get(), BuildingUIType::None);
    play(5); // everybody is about something
    // A fresh map from the same template tells how many children belong to the layout; an emptied
    // one must come back to that number.
    std::size_t layout = Template::named("FarmMap").create().children().size();
    map.destroyWorld();
    step();
    EXPECT_EQ(map.object().children().size(), layout);
    EXPECT_FALSE(map.getIsoById("house"));
    play(1);

    PlayerShort neighbour;
    // Drawn without a loading task: the house is there as soon as the call returns.
    map.drawAllWorld(std::make_unique<FriendWorldStateInfo>(neighbour));
    EXPECT_EQ(pictureOf(*map.getIsoById("house")), "map/house_old");
    play(1);
}

TEST_F(WorldRendererTest, AFrameAnimationBeginsWithItsFirstPicture) {
    Object& mill = Object::create("mill");
    auto& picture = mill.add<SpriteRenderer>();
    auto& sails = mill.add<MapSpriteAnimation>();
    SerSpriteAnimation still;
    // At zero frames per second no next frame ever falls due, so the first picture has to be set
    // without waiting for one.
    still.FPS = 0;
    still.sprites = {"mill_2", "mill_3"};
    sails.setFrames(still);
    play(1);
    EXPECT_EQ(picture.sprite, MapConfig::mapSprite("mill_2"));
}

TEST_F(WorldRendererTest, AGroupThatWentAndCameBackIsWhole) {
    WorldRenderer& map = draw(0);
    SerGroup* leaves = map.getStateGroup("yard-leaves");
    ASSERT_TRUE(leaves);
    SerObject& leaf = *leaves->childObjects.front();
    leaves->hideGroup(true);
    // Hiding takes time: after 0.2 seconds the leaf is on its way out, and a second later the
    // whole group is switched off.
    play(0.2f);
    EXPECT_TRUE(leaf.isHiding);
    play(1);
    EXPECT_FALSE(leaves->groupTransform->isActive());

    // Called for its effect: asking for the group brings it back, with the scale and the flag that
    // hiding had changed restored.
    map.getStateGroup("yard-leaves");
    EXPECT_TRUE(leaves->groupTransform->isActive());
    EXPECT_FALSE(leaf.isHiding);
    EXPECT_EQ(leaf.objectTransform->object().localScale().y, 1);

    leaves->hideGroup(true);
    play(0.2f);
    // This comes while the group is still hiding. The second that follows would be enough to
    // switch it off if the hiding went on.
    leaves->ensureVisible(false, true, AnimationType::Simplified);
    play(1);
    EXPECT_TRUE(leaves->groupTransform->isActive()) << "shown before it had gone";
}

TEST_F(WorldRendererTest, APathAppearsOnTheDayFromWhichItLeadsSomewhere) {
    WorldRenderer& map = draw(9);
    // Gathers the days of the groups directly under the root that are still missing, judged by
    // their first object; empty groups are passed over.
    auto missing = [&] {
        std::set<int> days;
        for (const auto& group : map.world()->root->childGroups) {
            if (!group->childObjects.empty() && group->childObjects.front()->isMissing) {
                days.insert(group->showOnDay);
            }
        }
        return days;
    };
    std::set<int> today = missing();
    // With day 9 done, what belongs to day 10 is already there. Each() also accepts an empty set,
    // so the next line asks for day 11 by name.
    EXPECT_THAT(today, testing::Each(testing::Gt(10)));
    EXPECT_TRUE(today.contains(11));
    // The signal alone must do it; no task is completed and nothing is drawn anew.
    TaskManager::Instance().signalOnNewDay.Invoke(11);
    EXPECT_FALSE(missing().contains(11));
}

TEST_F(WorldRendererTest, ATimerStandsOverWhatIsBuiltUntilItIsDone) {
    WorldRenderer& map = draw(0);
    SerTask task;
    SerGroup& leaves = *map.getStateGroup("yard-leaves");
    std::int64_t now = TimeUtilsMS::Now();
    // Ten of twenty seconds are left. One second of play gives "9s", and twelve more pass the end.
    leaves.showTimer({.finishedAtTime = now + 10'000, .duration = 20'000, .task = &task});
    // Searches anew with each call, because the timer's widget is taken away and made again in
    // between.
    auto look = [&] { return map.worldUIRoot->findInChildren<StateLayout>()->activeState(); };
    play(1);
    EXPECT_EQ(map.worldUIRoot->findInChildren<Label>()->text(), "9s");
    EXPECT_EQ(look(), "Running");
    play(12);
    EXPECT_EQ(look(), "Done");
    leaves.hideTimer();
    // The widget is gone only after a step, not when hideTimer() returns.
    step();
    EXPECT_FALSE(map.worldUIRoot->findInChildren<BuildingTimer>());

    // The end is the present moment, so the timer must show "Done" without any time having been
    // played.
    leaves.showTimer({.finishedAtTime = now, .task = &task});
    EXPECT_EQ(look(), "Done") << "it ended as it began";

    // A group from empty JSON has no objects. The one timer counted below is that of the leaves.
    SerGroup nothing(JSONObject{});
    nothing.parentWorld = map.world();
    nothing.showTimer({.finishedAtTime = now + 10'000, .task = &task});
    EXPECT_EQ(map.worldUIRoot->findAllInChildren<BuildingTimer>().size(), 1U)
        << "there is nothing over which it could stand";
}

TEST_F(WorldRendererTest, AVisitorLooksAndTouchesNothing) {
    // The player's own farm comes first, with ten days done, so that the old house below shows
    // that none of his progress reaches the neighbour's map.
    draw(10);
    PlayerShort neighbour;
    neighbour.farmName = "Next Door";
    auto& map = Template::named("FarmMap").create<WorldRenderer>();
    run(map.getDrawAllWorldLoadingTask(std::make_unique<FriendWorldStateInfo>(neighbour)));
    SerObject& house = *map.getIsoById("house");
    EXPECT_FALSE(house.objectTransform->object().find<PolygonCollider>());
    EXPECT_FALSE(house.objectTransform->handleClick());
    EXPECT_EQ(pictureOf(house), "map/house_old") << "nothing has been done there";
    EXPECT_FALSE(map.heroesController().getVisibleHero("Grandpa"));
}

TEST_F(WorldRendererTest, TheSignShowsTheFarmsNameAndChangesIt) {
    scene();
    Player& player = Api::Instance().playerBypassingActions();
    player.farmName = "[b]Sunny[/b]";
    auto tapSign = [&](WorldRenderer& map) {
        map.getIsoById("farm-name")->objectTransform->handleClick();
        return find<ChangePlayerNamePopUp>() != nullptr;
    };
    WorldRenderer& map = draw(10);
    Label& name = *map.getIsoById("farm-name")->objectTransform->object().findInChildren<Label>();
    EXPECT_EQ(name.text(), "[b]Sunny[/b]");
    EXPECT_FALSE(name.markup()) << "another player may have written it";
    EXPECT_FALSE(name.object().findInParents<UiRoot>()) << "people may stand before it";
    // An empty name falls back to the farm's default one, and the label follows the signal without
    // a new drawing.
    player.farmName = "";
    Api::Instance().signalPlayerUpdated.Invoke(player);
    EXPECT_EQ(name.text(), "Tillowmere");
    EXPECT_TRUE(tapSign(map));

    // The first pop-up must be gone, or the search in tapSign would find it again and the second
    // tap would seem to work.
    shown<ChangePlayerNamePopUp>().hideInitiated();
    arrive();
    // Without completed tasks the story is back at its start, and the same sign no longer answers.
    player.completedTasks.clear();
    TaskManager::Instance().onPlayerUpdated(player);
    EXPECT_FALSE(tapSign(map)) << "before the fields were cleared";
}

// Groups that only hold things together don't come between.
TEST_F(WorldRendererTest, WhatComesWithAStateIsThereAtOnceAndInEachDrawing) {
    // The swing lies two plain groups below "yard", and the inner one is visible with "mended"
    // only. The state thus has to reach down through groups that have no state of their own.
    platform().resources->replace("world_test.json", R"({"root": {"g": [{"sgi": "yard", "g": [
        {"g": [{"vis": [["mended", 0]], "o": [{"i": "swing", "sa": {}, "size": {}, "pos": {}}]}]}
    ]}]}})");
    platform().resources->replace("tasks_test.json", R"({"d": [{"di": 1, "t": [
        {"ti": 1, "gi": "yard", "si": [{"st": "mended", "se": 10}]}]}]})");
    // The fixture has loaded the shipped farm already, so the small files are read only by loading
    // again after both are replaced.
    WorldHolder::Instance().loadWorld({}, true);
    WorldRenderer& map = draw(0);
    EXPECT_FALSE(map.getIsoById("swing")->isDrawn());
    map.getStateGroup("yard")->transitToState("mended", false, AnimationType::Simplified, true);
    // No time is played after the transition: the swing must be drawn when the call returns.
    EXPECT_TRUE(map.getIsoById("swing")->isDrawn());
    // A second map, with the task of day 1 done, gets there from its tasks and not by a
    // transition.
    EXPECT_TRUE(draw(1).getIsoById("swing")->isDrawn());
}

TEST_F(WorldRendererTest, ANewStateChangesPicturesInThisDrawingOnly) {
    WorldRenderer& map = draw(0);
    SerGroup* roof = map.getStateGroup("house-roof");
    const SerTask* task = nullptr;
    for (const auto& day : WorldHolder::Instance().tasks().days) {
        for (const auto& known : day->tasks) {
            // Keeps the last task that belongs to the roof; the pointer stays good because the
            // book owns the tasks.
            task = known->groupId == "house-roof" ? known.get() : task;
        }
    }
    ASSERT_TRUE(roof && task);
    std::string before = pictureOf(*roof->childObjects.front());
    roof->transitToState(*task->getStateByServerId(TaskManager::ServerID_Done), true,
                         AnimationType::Simplified, false);
    play(1);
    EXPECT_NE(pictureOf(*roof->childObjects.front()), before);
    // The map changes a world of its own. The one in WorldHolder must keep its default state, or
    // the next farm drawn from it would begin with this roof.
    EXPECT_EQ(WorldHolder::Instance().world().stateGroups.at("house-roof")->currentState,
              SerGroup::DefaultState);
}

} // namespace
