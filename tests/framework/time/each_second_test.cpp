/*
 * Checks the driver that runs calls in the next frame, after a delay or once per second, and that
 * carries coroutines on. Tests queue callbacks that write into the fixture's list, then move the
 * game on with step() or play() and compare the list. Nothing queued may run before a frame does,
 * so several tests look at the list before the first step as well.
 */
#include "framework/time/each_second.h"

#include "engine/values/log.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace framework {
namespace {

using testing::ElementsAre;

class EachSecondTest : public EngineTest {
public:
    CallbackVoid notes(std::string text) {
        return [this, text] { noted.push_back(text); };
    }
    std::vector<std::string> noted;
};

TEST_F(EachSecondTest, NextFrameMeansTheNextOneWhereverItIsAskedFrom) {
    LogCapture log;
    EachSecond::onNextFrame([this] {
        noted.push_back("first");
        // Asked from within a call, this one waits for the following frame. The exception thrown
        // after it is logged and holds up neither "second" nor the frame signal.
        EachSecond::onNextFrame(notes("from the first"));
        throw std::runtime_error("broken call");
    });
    EachSecond::onNextFrame(notes("second"));
    EachSecond::Instance().signalEachFrame.AddListener(notes("frame"));
    EXPECT_THAT(noted, ElementsAre());
    step();
    EXPECT_THAT(noted, ElementsAre("first", "second", "frame"));
    EXPECT_TRUE(log.has("broken call"));
    step();
    EXPECT_THAT(noted, ElementsAre("first", "second", "frame", "from the first", "frame"));
}

TEST_F(EachSecondTest, AskedDuringAFrameBeforeItsOwnTurnItStillWaitsForTheNext) {
    // The driver has to exist before the frame, so that onStart below asks it in the very frame in
    // which its own turn is still to come.
    EachSecond::Instance();
    class Asking final : public Component {
    public:
        CallbackVoid callback;

    private:
        void onStart() override { EachSecond::onNextFrame(callback); }
    };
    Object::create("asking").add<Asking>().callback = notes("called");
    step();
    EXPECT_THAT(noted, ElementsAre());
    step();
    EXPECT_THAT(noted, ElementsAre("called"));
}

TEST_F(EachSecondTest, TicksOncePerSecondOfGameTime) {
    EachSecond::Instance().signalEachSecond.AddListener(notes("tick"));
    step(); // it starts here
    play(0.9f);
    EXPECT_EQ(noted.size(), 0);
    // 0.9 s and 0.2 s make 1.1 s, so one tick is due. With the 2 s played below that becomes 3.1 s
    // and three ticks; the 60 s in between bring none.
    play(0.2f);
    EXPECT_EQ(noted.size(), 1);
    clock.pass(60); // in the background
    play(2);
    EXPECT_EQ(noted.size(), 3);
}

TEST_F(EachSecondTest, DelayedCallsEndWithTheirHost) {
    class Host final : public Component {};
    auto& living = Object::create("living").add<Host>();
    auto& gone = Object::create("gone").add<Host>();
    // A wait of zero seconds still lasts until the next frame.
    EachSecond::waitSeconds(0, notes("at once"));
    EachSecond::waitSecondsInObject(living, 0.5f, notes("living"));
    EachSecond::waitSecondsInObject(gone, 0.5f, notes("gone"));
    EXPECT_THAT(noted, ElementsAre());
    step();
    EXPECT_THAT(noted, ElementsAre("at once"));
    gone.object().destroy();
    play(1);
    EXPECT_THAT(noted, ElementsAre("at once", "living"));
}

TEST_F(EachSecondTest, ARoutineHandedOverGoesOnWithoutItsComponent) {
    class Host final : public Component {
    public:
        Task<> saySoon(std::vector<std::string>& to) {
            co_await seconds(0.5);
            // Runs after the host was destroyed and still reads its member, so the component's
            // memory must last as long as the routine.
            to.push_back(name);
        }
        std::string name = "a name that needs memory of its own";
    };
    auto& host = Object::create("host").add<Host>();
    // This task is dropped at once and notes nothing; the one handed over below is what writes the
    // single name.
    host.saySoon(noted);
    EachSecond::startCoroutine(host.saySoon(noted));
    host.object().destroy();
    play(1);
    EXPECT_THAT(noted, ElementsAre("a name that needs memory of its own"));
}

TEST_F(EachSecondTest, IsMadeAnewWhenItsObjectWasDestroyed) {
    Object& first = EachSecond::Instance().object();
    first.destroy();
    // A new driver is there without a frame in between, and it takes calls at once.
    EXPECT_NE(&EachSecond::Instance().object(), &first);
    EachSecond::onNextFrame(notes("called"));
    step();
    EXPECT_THAT(noted, ElementsAre("called"));
}

} // namespace
} // namespace framework
