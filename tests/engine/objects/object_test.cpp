/*
 * Pins down the life of objects and components: the order of their hooks, what a destroyed object
 * still allows, and how places, messages and copies behave. Probes write each hook into one shared
 * list and can run extra code inside some of them, so a test can destroy, create or move objects
 * at awkward moments. Tests act, usually step a frame, and compare the list. Destroying works in
 * two stages: references turn false at once, while the last hooks come with the next step.
 */
#include "engine/objects/messages.h"
#include "engine/objects/object.h"
#include "engine/values/event.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <functional>
#include <thread>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Shared by the probes of all tests here, so the fixture empties it before each one.
std::vector<std::string> seen;

// Leaves an empty list behind, so the next comparison sees only what came after this one.
std::vector<std::string> takeSeen() { return std::exchange(seen, {}); }

class Probe : public Component {
public:
    std::function<void()> whenWoken, whenUpdated, whenDestroyed;
    // Set by the creator after add has returned, when an active probe has already woken. That it
    // shows up in "start7" proves that the start waits for the creator to finish.
    int creatorsValue = 0;

    // The note comes before the extra code, so whatever that code causes stands later in the list.
    void onWake() override { note("wake"), run(whenWoken); }
    void onEnable() override { note("enable"); }
    void onSettle() override { note("settle"); }
    void onStart() override {
        note("start" + (creatorsValue ? std::to_string(creatorsValue) : ""));
    }
    void onUpdate() override { note("update"), run(whenUpdated); }
    void onLateUpdate() override { note("late"); }
    void onDisable() override { note("disable"); }
    void onDestroy() override { note("destroy"), run(whenDestroyed); }
    void receive(const std::string& text) { note("receive " + text); }
    // Makes the method known by name, which is how a text message finds it.
    static void describe(ComponentClass& c) { c.operation("receive", &Probe::receive); }

private:
    void note(const std::string& what) { seen.push_back(object().name() + " " + what); }
    static void run(const std::function<void()>& extra) {
        if (extra) {
            extra();
        }
    }
};

class ObjectTest : public EngineTest {
public:
    ObjectTest() { seen.clear(); }
    ~ObjectTest() override { resetProcess(); }
};

TEST_F(ObjectTest, HooksComeInOneFixedOrder) {
    Object& parent = Object::create("p");
    Object& child = Object::create("c", &parent);
    // Must come before the probes are added, otherwise they would wake at once.
    parent.setActive(false);
    parent.add<Probe>();
    child.add<Probe>().creatorsValue = 7;

    struct Step {
        const char* what;
        std::function<void()> action;
        std::vector<std::string> hooks;
    };
    // Settling and starting go object by object, but updates and late updates each go through all
    // objects before the next phase. Settling comes again after each activation, starting doesn't.
    // At the end only the parent is disabled, since the child's probe is off already.
    const Step steps[] = {
        {"nothing happens to what was never active", [&] { step(); }, {}},
        {"all wake before any is enabled",
         [&] { parent.setActive(true); },
         {"p wake", "c wake", "p enable", "c enable"}},
        {"a frame",
         [&] { step(); },
         {"p settle", "p start", "c settle", "c start7", "p update", "c update", "p late",
          "c late"}},
        {"off through the parent", [&] { parent.setActive(false); }, {"p disable", "c disable"}},
        {"on again", [&] { parent.setActive(true); }, {"p enable", "c enable"}},
        {"starts only once",
         [&] { step(); },
         {"p settle", "c settle", "p update", "c update", "p late", "c late"}},
        {"a component's own switch",
         [&] { child.find<Probe>()->setEnabled(false); },
         {"c disable"}},
        {"destroying waits for the end of the frame", [&] { parent.destroy(); }, {}},
        {"and no update comes before it", [&] { step(); }, {"p disable", "p destroy", "c destroy"}},
    };
    // Each step builds on the state the one before has left, so their order matters.
    for (const Step& s : steps) {
        s.action();
        EXPECT_EQ(takeSeen(), s.hooks) << s.what;
    }
    EXPECT_THAT(Object::roots(), IsEmpty());
}

TEST_F(ObjectTest, WhatAFrameCreatesStartsBeforeItEnds) {
    Object& maker = Object::create("maker");
    maker.add<Probe>().whenUpdated = [&, made = false]() mutable {
        if (!std::exchange(made, true)) {
            Object::create("new").add<Probe>().creatorsValue = 3;
        }
    };
    step();
    // The new object wakes in the middle of the update, settles and starts after the late updates,
    // and gets no update of its own in this frame.
    EXPECT_THAT(takeSeen(), ElementsAre("maker wake", "maker enable", "maker settle", "maker start",
                                        "maker update", "new wake", "new enable", "maker late",
                                        "new settle", "new start3"));
}

// An overlay hides itself when it wakes: the first activation is taken back, the second one stays.
TEST_F(ObjectTest, AnObjectMayDeactivateItselfWhileItWakes) {
    Object& object = Object::create("o");
    object.setActive(false);
    object.add<Probe>().whenWoken = [&] { object.setActive(false); };
    object.setActive(true);
    EXPECT_FALSE(object.isActive());
    object.setActive(true);
    // One wake and one enable for two activations: the first was taken back before the enabling,
    // and the second doesn't wake the object again.
    EXPECT_THAT(takeSeen(), ElementsAre("o wake", "o enable"));
}

TEST_F(ObjectTest, AnObjectMayDestroyItselfInAnyHook) {
    Object& object = Object::create("o");
    Ref<Object> ref(&object);
    Probe& probe = object.add<Probe>();
    probe.whenUpdated = [&] {
        object.destroy();
        EXPECT_FALSE(ref);
        seen.push_back("goes on as " + object.name());
    };
    // The probe notes its destruction before it makes the child, so a wake of the child would come
    // after "o destroy". None may, and the child must go with its parent.
    probe.whenDestroyed = [&] { Object::create("late child", &object).add<Probe>(); };
    step();
    EXPECT_EQ(seen.back(), "o destroy");
    EXPECT_THAT(Object::roots(), IsEmpty());
}

TEST_F(ObjectTest, EverythingBelowIsGoneAtOnce) {
    Object& parent = Object::create("p");
    Object& child = Object::create("c", &parent);
    Probe& probe = child.add<Probe>();
    Ref<Probe> ref(&probe);
    // Both kinds of reference turn false with the destruction, but this one still leads to the
    // component's data after the frame has ended.
    Held<Probe> held(&probe);
    Event<const std::string&> event;
    event.AddListener(bind(&probe, &Probe::receive));
    probe.creatorsValue = 5;
    event.Invoke("before");
    EXPECT_EQ(seen.back(), "c receive before");

    parent.destroy();
    // Drops what came so far, so a message still delivered to the dead probe would show in the
    // list compared below.
    takeSeen();
    event.Invoke("after");
    EXPECT_FALSE(ref);
    EXPECT_FALSE(held);
    EXPECT_FALSE(child.isActive());
    EXPECT_EQ(parent.findInChildren<Probe>(Search::All), nullptr);
    step();
    EXPECT_THAT(takeSeen(), ElementsAre("c disable", "c destroy"));
    EXPECT_EQ(held->creatorsValue, 5) << "plain data stays readable for who holds it";
    EXPECT_EQ(held->object().name(), "c");
}

TEST_F(ObjectTest, AFailingHookStopsNobodyElse) {
    LogCapture log;
    Object::create("a").add<Probe>().whenUpdated = [] { throw std::runtime_error("broken"); };
    Object::create("b").add<Probe>();
    step();
    EXPECT_TRUE(log.has("broken"));
    // The other object still gets its hooks in the very frame in which the first one fails.
    EXPECT_EQ(seen.back(), "b late");
}

TEST_F(ObjectTest, KeepsItsPlaceInTheWorldUnderANewParent) {
    Object& map = Object::create("map");
    map.setLocalPosition({100, 50, 3});
    map.setLocalRotation({0, 180, 0});
    map.setLocalScale({2, 2, 1});
    Object& other = Object::create("other");
    other.setLocalRotation({0, 0, -90});
    Object& object = Object::create("o", &map);
    object.setLocalPosition({10, 5});

    auto near = [](Vec3 a, Vec3 b) { return distance(a, b) < 1e-3f; };
    // The local (10, 5) doubles to (20, 10), the half turn about y makes it (-20, 10), and the
    // map's place adds up to (80, 60, 3).
    EXPECT_PRED2(near, object.worldPosition(), Vec3(80, 60, 3));
    EXPECT_PRED2(near, other.localRotation(), Vec3(0, 0, 270));
    object.setParent(&other);
    EXPECT_PRED2(near, object.worldPosition(), Vec3(80, 60, 3));
    // One local unit is still two units to the left, so the size and the turn have outlived the
    // change of parent as well.
    EXPECT_PRED2(near, object.pointToWorld({1, 0}), Vec3(78, 60, 3));
    EXPECT_PRED2(near, object.pointToLocal({78, 60, 3}), Vec3(1, 0));
    other.setLocalPosition({1, 0});
    EXPECT_PRED2(near, object.worldPosition(), Vec3(81, 60, 3)) << "follows the parent";
}

TEST_F(ObjectTest, ReceivesTextMessagesFromOtherThreads) {
    LogCapture log;
    Object& object = Object::create("Sdk");
    object.add<Probe>();
    object.keepThroughScenes();
    step();
    takeSeen();
    // The join makes sure that the message is waiting before the next step, which delivers it on
    // this thread ahead of the update.
    std::thread([] { sendMessage("Sdk", "receive", "token"); }).join();
    sendMessage("Sdk", "unknown", "");
    EXPECT_THAT(takeSeen(), IsEmpty());
    step();
    EXPECT_THAT(takeSeen(), ElementsAre("Sdk receive token", "Sdk update", "Sdk late"));
    EXPECT_TRUE(log.has("nobody receives the message \"unknown\" to \"Sdk\""));
}

// A pop-up takes its listeners back when it closes.
TEST_F(ObjectTest, TheLastHooksOfAClosedTreeStillReachItsParts) {
    Object& parent = Object::create("p");
    Ref<Probe> part = &Object::create("c", &parent).add<Probe>();
    parent.add<Probe>().whenDestroyed = [&] {
        // The reference is false already but can still be followed during the last hooks. Once the
        // step is over, following it throws.
        EXPECT_FALSE(part);
        part->creatorsValue = 1;
        EXPECT_EQ(parent.findChild("c")->find<Probe>()->creatorsValue, 1);
        seen.push_back("reached");
    };
    parent.destroy();
    step();
    EXPECT_THAT(seen, testing::Contains("reached"));
    EXPECT_THROW(part->creatorsValue = 1, std::logic_error);
}

TEST_F(ObjectTest, WhatALastHookMovesBelowADyingObjectGoesWithIt) {
    Object& parent = Object::create("p");
    Object& other = Object::create("other");
    other.add<Probe>();
    // Moves a healthy object below one that is in the middle of its destruction. It must get its
    // own last hooks in the same step and not be left over.
    parent.add<Probe>().whenDestroyed = [&] { other.setParent(&parent); };
    parent.destroy();
    step();
    EXPECT_THAT(seen, testing::IsSupersetOf({"other disable", "other destroy"}));
    EXPECT_THAT(Object::roots(), IsEmpty());
}

TEST_F(ObjectTest, ACopyMayLieBelowItsOriginal) {
    Object& parent = Object::create("p");
    Object& child = Object::create("c", &parent);
    Object& copy = parent.clone(&child);
    EXPECT_EQ(copy.parent(), &child);
    ASSERT_EQ(copy.children().size(), 1);
    // The copy is put below the child that it copies, so it must not take itself along. It has one
    // child, and that one is empty.
    EXPECT_THAT(copy.children()[0]->children(), IsEmpty());
}

} // namespace
